using System.Text;

namespace Velbrand.Engine.Tests;

public sealed class LogTests
{
    /// <summary>A log on a full disk, or a terminal that was closed behind the game.</summary>
    private sealed class Refusal : TextWriter
    {
        public override Encoding Encoding => Encoding.UTF8;

        public override void Write(char value) => throw new IOException();
    }

    [Fact]
    public void The_game_goes_on_when_nothing_takes_its_log()
    {
        TextWriter usual = Console.Error;
        Console.SetError(new Refusal());
        try
        {
            Assert.Null(Record.Exception(static () => Log.Write("line")));
        }
        finally
        {
            Console.SetError(usual);
        }
    }
}
