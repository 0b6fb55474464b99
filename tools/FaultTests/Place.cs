using System.Diagnostics;

namespace Velbrand.FaultTests;

/// <summary>A folder for one trial, on its own disk if asked for. It is deleted afterwards.</summary>
internal sealed class Place : IDisposable
{
    private readonly string root = Directory.CreateTempSubdirectory("velbrand-trial").FullName;
    private readonly bool isDisk;

    /// <param name="kilobytes">The size of a RAM disk; 0: an ordinary folder.</param>
    public Place(int kilobytes = 0)
    {
        isDisk = kilobytes > 0;
        if (!isDisk || Run("mount", "-t", "tmpfs", "-o", $"size={kilobytes}k", "tmpfs", root))
            return;
        Directory.Delete(root);
        throw new TrialException("needs the right to mount a small disk (Linux, root)");
    }

    public string Data => Path.Combine(root, "player");

    public string Players => Path.Combine(root, "server");

    public void MakeReadOnly() => Run("mount", "-o", "remount,ro", root);

    /// <summary>Fills the disk.</summary>
    public void Fill()
    {
        try
        {
            using var file = new FileStream(Path.Combine(root, "filler"), FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0);
            byte[] page = new byte[4096];
            while (true)
                file.Write(page);
        }
        catch (IOException)
        {
            // The disk is full.
        }
    }

    public void Free() => File.Delete(Path.Combine(root, "filler"));

    /// <summary>Creates a player who has been in the menu before; returns the intel.</summary>
    public long Begin(string? server = null)
    {
        using GameProcess game = GameProcess.Play(Data, server);
        game.Expect("in ");
        game.Say("begun");
        game.Say("earn 500");
        game.Expect("saved");
        long intel = long.Parse(game.Expect("saved"));
        game.Quit();
        return intel;
    }

    public void Dispose()
    {
        if (isDisk)
            Run("umount", root);
        Directory.Delete(root, recursive: true);
    }

    private static bool Run(string program, params string[] arguments)
    {
        using Process process = Process.Start(program, arguments);
        process.WaitForExit();
        return process.ExitCode == 0;
    }
}
