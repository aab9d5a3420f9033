import java.io.IOException;
import okhttp3.Interceptor;
import okhttp3.MediaType;
import okhttp3.Request;
import okhttp3.RequestBody;
import okhttp3.Response;
import okhttp3.ResponseBody;
import okio.Buffer;
import okio.BufferedSink;
import okio.BufferedSource;

/**
 * When a connection that is used again breaks, OkHttp repeats the request by itself, though the server may have saved
 * the first one. A body that can be written once only keeps it from that; reads, which have no body, are still repeated.
 *
 * <p>The answer is handed over whole or not at all: Expo's `fetch` would take one that breaks off for an empty one, and the
 * app a payment for one without a receipt.
 */
final class SendOnce implements Interceptor {
  @Override
  public Response intercept(Chain chain) throws IOException {
    Request request = chain.request();
    RequestBody body = request.body();
    if (body == null) return chain.proceed(request);
    Response response = chain.proceed(request.newBuilder().method(request.method(), new OneShot(body)).build());
    ResponseBody answer = response.body();
    Buffer whole = new Buffer();
    try (BufferedSource source = answer.source()) {
      source.readAll(whole);
    }
    return response.newBuilder().body(ResponseBody.create(whole, answer.contentType(), whole.size())).build();
  }

  private static final class OneShot extends RequestBody {
    private final RequestBody body;

    OneShot(RequestBody body) {
      this.body = body;
    }

    @Override
    public MediaType contentType() {
      return body.contentType();
    }

    @Override
    public long contentLength() throws IOException {
      return body.contentLength();
    }

    @Override
    public void writeTo(BufferedSink sink) throws IOException {
      body.writeTo(sink);
    }

    @Override
    public boolean isOneShot() {
      return true;
    }
  }
}
