import java.io.IOException;
import okhttp3.Call;
import okhttp3.ConnectionPool;
import okhttp3.EventListener;

/** A connection that went silent looks alive to OkHttp, which puts every later request on it: each would wait in vain. */
final class LeaveDead extends EventListener {
  final ConnectionPool connections = new ConnectionPool();

  @Override
  public void callFailed(Call call, IOException error) {
    if (call.isCanceled()) connections.evictAll();
  }
}
