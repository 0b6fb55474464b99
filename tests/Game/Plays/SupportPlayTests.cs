using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>A player writes to the people behind the game.</summary>
[Collection(ServerTests.Name)]
public sealed class SupportPlayTests : PlayedProgram
{
    private readonly TestServer server = new();

    public override void Dispose()
    {
        base.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_double_click_sends_one_letter()
    {
        StartProgram();
        game.Framed += TestServer.Await;
        LetHimHaveComeFar();
        WaitForMenu();
        menu.Press("settings");
        menu.Press("support");
        game.Wait(0.5f);
        Tap("email");
        Write("fox@mail.example");
        Tap("subject");
        Write("My hat is gone");
        // The answer takes longer than the second tap.
        game.Framed -= TestServer.Await;
        Tap("send");
        Tap("send");
        TestServer.Await();
        game.Until(() => menu.Offers("right/button"), 5, "reads that it has arrived");
        Assert.Contains("My hat is gone", Assert.Single(server.Letters));
    }

    private void Tap(string name)
    {
        new Hand(game, 1).Tap(game.World.FindFirst<InputField>()!.Node.Parent!.Find(name)!.Area!.ScreenMiddle);
        game.Wait(0.1f);
    }
}
