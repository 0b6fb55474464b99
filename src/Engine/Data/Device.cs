using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;

namespace Velbrand.Engine;

/// <summary>What the game may know of the machine it runs on.</summary>
public static class Device
{
    private const string IdentifierFile = "Device.txt";
    private static readonly Lazy<string> known = new(static () => ReadIdentifier(new GameFiles(GameFiles.UserFolder)));

    /// <summary>The identifier of another machine, for tests with several. It belongs to the thread, like the world.</summary>
    [ThreadStatic] private static string? other;

    /// <summary>Megabytes.</summary>
    public static int SystemMemory => (int)Math.Min(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20, int.MaxValue);

    /// <summary>Megabytes; the window writes what its graphics card reports.</summary>
    public static int GraphicsMemory { get; set; } = 1024;

    /// <summary>The system with the level of services it offers in the three characters behind the first "-".</summary>
    public static string SystemDescription { get; } = $"API-030 {RuntimeInformation.OSDescription}";

    public static string Model { get; } = $"{(OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "Mac" : "Linux")} PC";

    public static string Name => Environment.MachineName;

    public static string Kind => "Desktop";

    /// <summary>Language and country in lower case, such as "es_mx"; only the language when no country is set.</summary>
    public static string Locale => LocaleOf(CultureInfo.CurrentUICulture.Name is { Length: > 0 } name ? name : SessionLanguage);

    /// <summary>Such as "de_DE.UTF-8". A release for Linux is built without the languages of .NET.</summary>
    private static string SessionLanguage => ((string[])["LC_ALL", "LC_MESSAGES", "LANG"]).Select(Environment.GetEnvironmentVariable)
        .FirstOrDefault(static name => name is { Length: > 0 }) ?? "";

    public static string AppVersion { get; } = typeof(Device).Assembly.GetName().Version!.ToString(3);

    public static string PackageName => "velbrand";

    /// <summary>The part of the screen that nothing covers: x, y, width, height.</summary>
    public static Vector4 SafeArea => new(0, 0, World.Current.Screen.Size.X, World.Current.Screen.Size.Y);

    /// <summary>Vibrates briefly; null on machines that cannot.</summary>
    public static Action? Vibrate { get; set; }

    /// <summary>Shows a title and a text over whatever program the player is busy with, on any thread; null without a window.</summary>
    public static Action<string, string>? ShowNotice { get; set; }

    /// <summary>Opens a web page in the player's browser. Returns whether the address is valid and there is a browser.</summary>
    public static bool OpenPage(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out Uri? page) && page.Scheme == Uri.UriSchemeHttps)
            return Open(page.AbsoluteUri);
        Log.Write($"\"{address}\" is no web page");
        return false;
    }

    /// <summary>Opens a new mail in the player's mail program. Returns whether there is one.</summary>
    public static bool WriteMail(string to, string subject) => Open($"mailto:{Uri.EscapeDataString(to)}?subject={Uri.EscapeDataString(subject)}");

    private static bool Open(string address)
    {
        try
        {
            Process.Start(new ProcessStartInfo(address) { UseShellExecute = true })?.Dispose();
            return true;
        }
        catch (Win32Exception fault)
        {
            Log.Write($"Nothing opens {address}: {fault.Message}");
            return false;
        }
    }

    /// <summary>Random, made once for this machine and kept outside the game's own folder: a reset does not change it.</summary>
    public static string Identifier
    {
        get => other ?? known.Value;
        internal set => other = value;
    }

    internal static string ReadIdentifier(GameFiles files)
    {
        if (files.ReadSaved(IdentifierFile, text => Guid.TryParse(text, out _)) is { } known)
            return known;
        string made = Guid.NewGuid().ToString("N");
        files.WriteText(IdentifierFile, made);
        return made;
    }

    internal static string LocaleOf(string name)
    {
        // The last part names the country; parts between name the script.
        string[] parts = name.Split('.', '@')[0].Split('-', '_');
        return parts[0] is "C" or "POSIX" ? "en" : Invariant.Lower(parts.Length > 1 ? $"{parts[0]}_{parts[^1]}" : parts[0]);
    }
}
