namespace Velbrand.Tests;

/// <summary>A player chooses the name that others read, which the server checks.</summary>
[Collection(ServerTests.Name)]
public sealed class NamePlayTests : PlayedProgram
{
    private readonly TestServer server = new();

    public override void Dispose()
    {
        base.Dispose();
        server.Dispose();
    }

    [Fact]
    public void Who_changes_his_mind_while_a_name_is_checked_gets_the_new_one()
    {
        StartProgram();
        game.Framed += TestServer.Await;
        LetHimHaveComeFar();
        WaitForMenu();
        menu.Press("player/level");
        menu.Press("passport/pen");
        game.Wait(0.5f);
        game.Framed -= TestServer.Await;
        server.Break("json", Fault.Late);
        Write("Anna");
        menu.Press("card/editButton");
        Write("Bella");
        menu.Press("card/okButton");
        server.Mend();
        game.Framed += TestServer.Await;
        game.Until(() => !menu.Offers("card/close"), 5, "leaves with his name");
        Assert.Equal("Bella", Player.gameSession!.GuestProfileName);
    }
}
