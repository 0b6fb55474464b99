using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Microsoft.AspNetCore.Server.Kestrel.Https;

namespace Velbrand.Server;

/// <summary>Reads the server's https certificate.</summary>
internal static class Certificate
{
    /// <param name="file">The certificate chain, the server's own certificate first.</param>
    /// <param name="key">The file of its private key.</param>
    public static Action<HttpsConnectionAdapterOptions> Read(string file, string key)
    {
        try
        {
            using var read = X509Certificate2.CreateFromPemFile(file, key);
            // Windows does not accept a key that was read from PEM.
            X509Certificate2 own = X509CertificateLoader.LoadPkcs12(read.Export(X509ContentType.Pkcs12), null);
            var chain = new X509Certificate2Collection();
            chain.ImportFromPemFile(file);
            return https => (https.ServerCertificate, https.ServerCertificateChain) = (own, chain);
        }
        catch (CryptographicException fault)
        {
            throw new ArgumentException($"--certificate {file}: {fault.Message}");
        }
    }
}
