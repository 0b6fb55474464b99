namespace Velbrand;

/// <summary>Writes a text letter by letter, with the sound of a typewriter.</summary>
public sealed class UITextTypeWriter : Component
{
    public const string Sound = "digital_typing_loop";

    private const string Missing = "Error 404: Text not found";

    public Label txt = null!;
    public string story = "";

    /// <summary>Seconds for each letter.</summary>
    public float typingSpeed = 0.035f;

    /// <summary>Seconds that have not yet been enough for a letter.</summary>
    private float accumulatedTime;

    public override void Created() => txt = Node.Get<Label>()!;

    /// <summary>Stopping the text early also stops the sound.</summary>
    public IEnumerator<Wait> WriteText(string? text)
    {
        story = text ?? Missing;
        txt.Text = "";
        SoundManager.Instance.PlayUISound(Sound, uiSourceIndex: 1, volume: 0.75f, isLoop: true);
        int written = 0;
        while (written < story.Length)
        {
            accumulatedTime += World.Time.Delta;
            int letterCount = (int)(accumulatedTime / typingSpeed);
            if (letterCount > 0)
            {
                accumulatedTime -= letterCount * typingSpeed;
                written = Math.Min(story.Length, written + letterCount);
                txt.WriteBeginning(story, written);
            }
            yield return Wait.Frame;
        }
        SoundManager.Instance.Stop(Sound);
    }

    public void WriteTextInstant(string? text)
    {
        if (text is not null)
            txt.Text = text;
    }
}
