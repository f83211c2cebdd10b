import com.quorvel.app.http.HttpCall;
import com.quorvel.app.http.PinnedHosts;
import com.quorvel.app.http.RequestBody;
import com.sun.net.httpserver.HttpExchange;
import com.sun.net.httpserver.HttpsConfigurator;
import com.sun.net.httpserver.HttpsServer;
import java.io.FileInputStream;
import java.io.IOException;
import java.io.InputStream;
import java.net.InetAddress;
import java.net.InetSocketAddress;
import java.net.SocketTimeoutException;
import java.nio.charset.StandardCharsets;
import java.security.KeyStore;
import java.util.ArrayList;
import java.util.Base64;
import java.util.List;
import java.util.Map;
import java.util.concurrent.Callable;
import java.util.concurrent.Executors;
import java.util.concurrent.atomic.AtomicInteger;
import javax.net.ssl.KeyManagerFactory;
import javax.net.ssl.SSLContext;
import javax.net.ssl.SSLHandshakeException;

/** Calls a TLS server on this machine. Arguments: the key stores of its certificate and of another. */
public class HttpCallTest {

    static final Map<String, String> none = Map.of();
    static PinnedHosts hosts = new PinnedHosts();
    static HttpsServer server;
    static int passed;
    static int failed;

    public static void main(String[] stores) throws Exception {
        KeyStore own = read(stores[0]);
        String right = certificate(own);
        String wrong = certificate(read(stores[1]));
        start(own);

        test("a host without pins needs an authority that the machine knows", () -> {
            expect(SSLHandshakeException.class, () -> get("/answer").send(null));
        });
        test("a pinned host is trusted with one of its certificates, and with no other", () -> {
            hosts.pin("localhost", List.of(wrong, right));
            check(get("/answer").send(null).text, "{\"名\":\"答\"}");
            hosts.pin("localhost", List.of(wrong));
            expect(SSLHandshakeException.class, () -> get("/answer").send(null));
        });
        hosts.pin("localhost", List.of(right));
        test("a known certificate counts only for the host that it names", () -> {
            hosts.pin("127.0.0.1", List.of(right));
            String address = address("/answer").replace("localhost", "127.0.0.1");
            expect(IOException.class, () -> new HttpCall(hosts, "GET", address, none, null, 5000).send(null));
        });
        test("a pinned host is never called in the clear", () -> {
            String address = address("/answer").replace("https", "http");
            expect(IOException.class, () -> new HttpCall(hosts, "GET", address, none, null, 5000));
        });
        test("a refusal is an answer", () -> {
            HttpCall.Answer answer = get("/refuse").send(null);
            check(answer.status, 500);
            check(answer.text, "no");
        });
        test("a redirect is an answer too: the login goes to no other host", () -> {
            check(get("/elsewhere").send(null).status, 302);
        });
        test("a text goes out with its headers, once", () -> {
            Map<String, String> headers = Map.of("Content-Type", "application/json", "token", "t");
            RequestBody body = RequestBody.text("{\"a\":\"骑\"}");
            HttpCall.Answer answer = new HttpCall(hosts, "POST", address("/echo"), headers, body, 5000).send(null);
            check(answer.text, "application/json t {\"a\":\"骑\"}");
            int before = drops.get();
            expect(IOException.class, () -> new HttpCall(hosts, "POST", address("/drop"), headers, body, 5000).send(null));
            check(drops.get() - before, 1);
        });
        test("without an answer it ends in time", () -> {
            long start = System.currentTimeMillis();
            HttpCall call = new HttpCall(hosts, "GET", address("/silence"), none, null, 400);
            expect(SocketTimeoutException.class, () -> call.send(null));
            if (System.currentTimeMillis() - start > 3000) throw new AssertionError("it took too long");
        });
        test("it can be aborted while it waits", () -> {
            HttpCall call = get("/silence");
            new Thread(() -> {
                pause(300);
                call.abort();
            }).start();
            check(expect(IOException.class, () -> call.send(null)).getMessage(), "aborted");
        });
        test("a slow upload lives as long as it moves, and tells how far it is", () -> {
            byte[] film = new byte[24_000_000];
            List<Integer> percents = new ArrayList<>();
            RequestBody body = RequestBody.form(Map.of("key", "骑"), "file", "a\"b.mp4", "video/mp4", RequestBody.of(film), film.length);
            HttpCall.Answer answer = new HttpCall(hosts, "POST", address("/slow"), none, body, 1500).send(percents::add);
            if (Integer.parseInt(answer.text) <= film.length) throw new AssertionError(answer.text);
            check(percents.get(percents.size() - 1), 100);
            check(percents.stream().sorted().toList(), percents);
        });

        System.out.println(passed + " passed, " + failed + " failed");
        System.exit(failed);
    }

    static final AtomicInteger drops = new AtomicInteger();

    static void start(KeyStore store) throws Exception {
        KeyManagerFactory keys = KeyManagerFactory.getInstance(KeyManagerFactory.getDefaultAlgorithm());
        keys.init(store, "quorvel".toCharArray());
        SSLContext context = SSLContext.getInstance("TLS");
        context.init(keys.getKeyManagers(), null, null);
        server = HttpsServer.create(new InetSocketAddress(InetAddress.getLoopbackAddress(), 0), 0);
        server.setHttpsConfigurator(new HttpsConfigurator(context));
        server.setExecutor(Executors.newCachedThreadPool());
        server.createContext("/answer", (exchange) -> answer(exchange, 200, "{\"名\":\"答\"}"));
        server.createContext("/refuse", (exchange) -> answer(exchange, 500, "no"));
        server.createContext("/elsewhere", (exchange) -> {
            exchange.getResponseHeaders().set("Location", address("/answer"));
            answer(exchange, 302, "");
        });
        server.createContext("/echo", (exchange) -> {
            String text = new String(exchange.getRequestBody().readAllBytes(), StandardCharsets.UTF_8);
            String type = exchange.getRequestHeaders().getFirst("Content-Type");
            answer(exchange, 200, type + " " + exchange.getRequestHeaders().getFirst("token") + " " + text);
        });
        server.createContext("/drop", (exchange) -> {
            drops.incrementAndGet();
            exchange.close();
        });
        server.createContext("/silence", (exchange) -> pause(5000));
        server.createContext("/slow", (exchange) -> {
            int count = 0;
            byte[] piece = new byte[300_000];
            InputStream in = exchange.getRequestBody();
            for (int read = in.readNBytes(piece, 0, piece.length); read > 0; read = in.readNBytes(piece, 0, piece.length)) {
                count += read;
                pause(40);
            }
            answer(exchange, 200, String.valueOf(count));
        });
        server.start();
    }

    static void answer(HttpExchange exchange, int status, String text) throws IOException {
        byte[] bytes = text.getBytes(StandardCharsets.UTF_8);
        exchange.sendResponseHeaders(status, bytes.length);
        exchange.getResponseBody().write(bytes);
        exchange.close();
    }

    static String address(String path) {
        return "https://localhost:" + server.getAddress().getPort() + path;
    }

    static HttpCall get(String path) throws IOException {
        return new HttpCall(hosts, "GET", address(path), none, null, 5000);
    }

    static KeyStore read(String file) throws Exception {
        KeyStore store = KeyStore.getInstance("PKCS12");
        try (InputStream in = new FileInputStream(file)) {
            store.load(in, "quorvel".toCharArray());
        }
        return store;
    }

    static String certificate(KeyStore store) throws Exception {
        byte[] bytes = store.getCertificate("server").getEncoded();
        return "data:cert/pem;base64," + Base64.getEncoder().encodeToString(bytes);
    }

    interface Step {
        void run() throws Exception;
    }

    static void test(String name, Step step) {
        try {
            step.run();
            passed++;
            System.out.println("ok   " + name);
        } catch (Throwable error) {
            failed++;
            System.out.println("FAIL " + name);
            error.printStackTrace(System.out);
        }
    }

    static void check(Object found, Object expected) {
        if (!found.equals(expected)) throw new AssertionError(found + " is not " + expected);
    }

    static <E extends Exception> E expect(Class<E> kind, Callable<?> step) throws Exception {
        try {
            step.call();
        } catch (Exception error) {
            if (kind.isInstance(error)) return kind.cast(error);
            throw error;
        }
        throw new AssertionError("no " + kind.getSimpleName());
    }

    static void pause(int ms) {
        try {
            Thread.sleep(ms);
        } catch (InterruptedException ignored) {}
    }
}
