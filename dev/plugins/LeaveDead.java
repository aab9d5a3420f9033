import android.os.SystemClock;
import java.io.IOException;
import java.util.concurrent.TimeUnit;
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

  /**
   * Nobody gives up a photo while its page is open. The app gives up its own reads sooner, after 120 s at most: ended here,
   * the half of a file would pass for the whole.
   */
  private static final int SILENT_S = 150;

  /** Less than any time limit of the app. A photo that is scrolled away sooner says nothing about its connection. */
  private static final long LONG_WAIT_MS = 4000;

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
    Chain limited = chain.request().body() == null ? chain.withReadTimeout(SILENT_S, TimeUnit.SECONDS) : chain;
    return limited.proceed(chain.request());
  }

  /** The connection of a request that was given up takes no new ones. Those that it has go on: it may only be slow. */
  private static final class GivenUp extends EventListener {
    private RealConnection connection;
    private long since;

    @Override
    public void connectionAcquired(Call call, Connection acquired) {
      connection = (RealConnection) acquired;
      since = SystemClock.elapsedRealtime();
    }

    @Override
    public void callFailed(Call call, IOException error) {
      if (connection == null || SystemClock.elapsedRealtime() - since < LONG_WAIT_MS) return;
      synchronized (connection) {
        connection.setNoNewExchanges(true);
      }
    }
  }
}
