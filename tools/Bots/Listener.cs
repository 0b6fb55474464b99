namespace Velbrand.Bots;

/// <summary>Notes which dialogues were shown, in their order.</summary>
public sealed class Listener : IDisposable
{
    private readonly PlayedGame game;
    private readonly List<int> heard = [];
    private bool isShown;

    public Listener(PlayedGame game)
    {
        this.game = game;
        game.Framed += Listen;
    }

    /// <summary>A dialogue was shown.</summary>
    public event Action<int>? Hears;

    public IReadOnlyList<int> Heard => heard;

    public void Dispose() => game.Framed -= Listen;

    /// <summary>A dialogue counts from its first character on: until then the controller still has the number of the last one.</summary>
    private void Listen()
    {
        bool wasShown = isShown;
        DialogueController? talk = DialogueController.instance;
        isShown = talk is { displaying: true } && (wasShown || talk.isTyping);
        if (!isShown || (wasShown && heard[^1] == talk!.currentDialogueIndex))
            return;
        heard.Add(talk!.currentDialogueIndex);
        Hears?.Invoke(heard[^1]);
    }
}
