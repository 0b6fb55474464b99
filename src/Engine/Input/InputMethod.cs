namespace Velbrand.Engine;

/// <summary>The system's program that puts signs together from several keys, as for Chinese, Japanese or Korean.</summary>
internal sealed class InputMethod(World world)
{
    private InputField? field;
    private bool isInWord;

    /// <summary>What it has reported of its unfinished word since the last frame.</summary>
    public string? Unfinished { private get; set; }

    /// <summary>Gives it the keys only while the player writes: it keeps the letters, and with them nobody could walk. To be called in each frame.</summary>
    public void ShareKeys()
    {
        // Not before the keys of the same moment: the enter key has to see that it ended a word.
        if (Unfinished is { } word)
        {
            world.Interface.PutTogether(word);
            isInWord = word.Length > 0;
            Unfinished = null;
        }
        InputField? focus = world.Interface.Focus is { Gone: false } current ? current : null;
        bool isOn = Sdl.IsTextInputActive() != 0;
        // A word does not go on in the next field. Whoever writes without an input method loses no letter between the two.
        if (isOn && (focus is null || (focus != field && isInWord)))
        {
            Sdl.StopTextInput();
            isInWord = false;
        }
        else if (!isOn && focus is not null)
        {
            Sdl.StartTextInput();
            // Only now arrives the syllable that was unfinished when the last writing ended: the text has it already.
            Sdl.PumpEvents();
            Sdl.FlushEvents(Sdl.TextEditing, Sdl.TextInput);
            Unfinished = null;
        }
        field = focus;
    }
}
