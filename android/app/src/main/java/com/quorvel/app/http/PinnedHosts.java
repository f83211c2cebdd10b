package com.quorvel.app.http;

import java.io.ByteArrayInputStream;
import java.nio.charset.StandardCharsets;
import java.security.GeneralSecurityException;
import java.security.cert.Certificate;
import java.security.cert.CertificateException;
import java.security.cert.CertificateFactory;
import java.security.cert.X509Certificate;
import java.util.Collection;
import java.util.HashSet;
import java.util.Map;
import java.util.Set;
import java.util.concurrent.ConcurrentHashMap;
import javax.net.ssl.SSLContext;
import javax.net.ssl.SSLSocketFactory;
import javax.net.ssl.TrustManager;
import javax.net.ssl.X509TrustManager;

/** Hosts that are trusted only with certificates that the app knows. */
public final class PinnedHosts {

    private final Map<String, SSLSocketFactory> factories = new ConcurrentHashMap<>();

    /** Takes certificates as the server lists them: "data:cert/pem;base64," and the DER bytes. */
    public void pin(String host, Collection<String> texts) throws GeneralSecurityException {
        CertificateFactory reader = CertificateFactory.getInstance("X.509");
        Set<Certificate> known = new HashSet<>();
        for (String text : texts) {
            String pem = "-----BEGIN CERTIFICATE-----\n" + text.substring(text.indexOf(',') + 1) + "\n-----END CERTIFICATE-----\n";
            known.add(reader.generateCertificate(new ByteArrayInputStream(pem.getBytes(StandardCharsets.US_ASCII))));
        }
        SSLContext context = SSLContext.getInstance("TLS");
        context.init(null, new TrustManager[] { new KnownCertificates(known) }, null);
        factories.put(host, context.getSocketFactory());
    }

    /** Null for a host that the phone's own authorities vouch for. */
    SSLSocketFactory factoryFor(String host) {
        return factories.get(host);
    }

    private static final class KnownCertificates implements X509TrustManager {

        private final Set<Certificate> known;

        KnownCertificates(Set<Certificate> known) {
            this.known = known;
        }

        @Override
        public void checkServerTrusted(X509Certificate[] chain, String type) throws CertificateException {
            chain[0].checkValidity();
            if (!known.contains(chain[0])) throw new CertificateException("unknown certificate");
        }

        @Override
        public void checkClientTrusted(X509Certificate[] chain, String type) throws CertificateException {
            throw new CertificateException("no clients here");
        }

        @Override
        public X509Certificate[] getAcceptedIssuers() {
            return new X509Certificate[0];
        }
    }
}
