import android.os.SystemClock;
import java.io.IOException;
import okhttp3.Call;
import okhttp3.Connection;
import okhttp3.ConnectionPool;
import okhttp3.EventListener;
import okhttp3.Interceptor;
import okhttp3.Response;
import okhttp3.internal.connection.RealConnection;

/** A connection that went silent looks alive to OkHttp, which puts every later request on it: all of them time out. */
final class LeaveDead implements Interceptor {
  /** Networks soon forget an idle connection, and the clock that OkHttp closes it by stops while the phone sleeps. */
  private static final long LONG_IDLE_MS = 120_000;

  static final EventListener.Factory GIVEN_UP = call -> new GivenUp();

  final ConnectionPool connections = new ConnectionPool();
  private long askedAt;

  @Override
  public Response intercept(Chain chain) throws IOException {
    synchronized (this) {
      long now = SystemClock.elapsedRealtime();
      if (now - askedAt > LONG_IDLE_MS) connections.evictAll();
      askedAt = now;
    }
    return chain.proceed(chain.request());
  }

  /** The connection of a request that was given up takes no new ones. Those that it has go on: it may only be slow. */
  private static final class GivenUp extends EventListener {
    private RealConnection connection;

    @Override
    public void connectionAcquired(Call call, Connection acquired) {
      connection = (RealConnection) acquired;
    }

    @Override
    public void callFailed(Call call, IOException error) {
      if (connection == null || !call.isCanceled()) return;
      synchronized (connection) {
        connection.setNoNewExchanges(true);
      }
    }
  }
}
