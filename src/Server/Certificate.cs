using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Microsoft.AspNetCore.Server.Kestrel.Https;

namespace Velbrand.Server;

/// <summary>What the server proves its name with.</summary>
internal static class Certificate
{
    /// <param name="file">The server's own one first, then those that vouch for it.</param>
    /// <param name="key">Where its key lies.</param>
    public static Action<HttpsConnectionAdapterOptions> Read(string file, string key)
    {
        try
        {
            using var read = X509Certificate2.CreateFromPemFile(file, key);
            // Windows takes no key that came from a text.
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
