namespace Velbrand;

/// <summary>A room that the hero has not entered yet: a dark cover over it, which fades when it is revealed.</summary>
public sealed class DarkRoomBehaviour : Component, IRecorded
{
    private const int Order = 37;
    private const float FadeTime = 1;

    public Renderer? darkCubeRend;
    public bool isRevealed;
    /// <summary>The resume record already has the revealed room.</summary>
    public bool interactionUpdated;

    private Colour dark;
    private Routine? fade;

    InteractableType IRecorded.Kind => InteractableType.kRoom;

    void IRemembered.Undo() => EnableDarkRoom();

    void IRecorded.Redo(InteractableObject end) => RevealRoomOnResume();

    public override void Created()
    {
        if (darkCubeRend is null)
            return;
        darkCubeRend.Order = Order;
        dark = darkCubeRend.Colour with { A = 1 };
    }

    /// <summary>True while the cover is there, even if it is not visible.</summary>
    public bool IsDarkRoomEnabled() => darkCubeRend is { Node.IsShown: true };

    public void RevealRoom()
    {
        if (isRevealed)
            return;
        StartFade(0, true);
        interactionUpdated = true;
        LevelManager.Instance?.NoteChange(this);
    }

    /// <summary>The room was revealed before the player left the mission.</summary>
    public void RevealRoomOnResume()
    {
        isRevealed = interactionUpdated = true;
        Show(0, true);
    }

    public void EnableDarkRoom()
    {
        isRevealed = interactionUpdated = false;
        Show(1, true);
    }

    public void DarkenTheRoom() => StartFade(1, false);

    /// <summary>The camera shows something in the room. The hero has not been there, so it is dark again afterwards.</summary>
    public void Glimpse(float seconds)
    {
        if (isRevealed || darkCubeRend is not { } cover)
            return;
        fade?.Stop();
        fade = StartRoutine(LookIn(cover, seconds));
    }

    private IEnumerator<Wait> LookIn(Renderer cover, float seconds)
    {
        for (IEnumerator<Wait> step = Fade(cover, dark with { A = 0 }); step.MoveNext();)
            yield return step.Current;
        yield return MathF.Max(0, seconds - FadeTime);
        for (IEnumerator<Wait> step = Fade(cover, dark); step.MoveNext();)
            yield return step.Current;
    }

    private void Show(float alpha, bool isCovered)
    {
        fade?.Stop();
        if (darkCubeRend is null)
            return;
        darkCubeRend.Colour = dark with { A = alpha };
        darkCubeRend.Node.Active = isCovered;
    }

    private void StartFade(float alpha, bool revealed)
    {
        isRevealed = revealed;
        fade?.Stop();
        if (darkCubeRend is null)
            return;
        darkCubeRend.Node.Active = true;
        fade = StartRoutine(Fade(darkCubeRend, dark with { A = alpha }));
    }

    private IEnumerator<Wait> Fade(Renderer cover, Colour target)
    {
        for (float time = 0f; time <= FadeTime; time += World.Time.Delta)
        {
            cover.Colour = Colour.Mix(cover.Colour, target, Maths.Share(time / FadeTime, World.Time.Delta));
            yield return Wait.Frame;
        }
        cover.Colour = target;
        cover.Node.Active = !isRevealed;
    }
}
