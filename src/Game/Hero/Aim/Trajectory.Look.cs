namespace Velbrand;

// How the aim looks, and how the lesson reacts to it.
public sealed partial class Trajectory
{
    /// <summary>The line grows out of the hero; in a fight its last part, after the pause in mid-air, is red.</summary>
    private static readonly Gradient alphaGradient = new()
    {
        Colours = { new(1, Colour.White) },
        Alphas = { new(0, 0), new(0.2f, 0.15f), new(0.3f, 0.25f), new(0.35f, 0.35f), new(1, 1) },
    };

    private static readonly Gradient pauseGradient = new()
    {
        Stepped = true,
        Colours = { new(PausePercentage / 100f, Colour.White), new(1, new(1, 0, 0)) },
        Alphas = { new(0, 0), new(0.2f, 0.15f), new(0.3f, 0.25f), new(0.35f, 0.35f), new(1, 1) },
    };

    private LineRenderer DrawnLine()
    {
        LineRenderer drawn = Node.Add<LineRenderer>();
        drawn.SortingLayer = SortingLayer.UI;
        drawn.Order = 18;
        (drawn.StartWidth, drawn.EndWidth) = (0.75f, 0.25f);
        drawn.On = false;
        return drawn;
    }

    private void CheckLesson()
    {
        trajectoryMatching = true;
        if (tutorialPosition is not { } target)
            return;
        float from = hero.Node.Place.X, shift = from > finalPosition.X ? 0 : -1.5f;
        trajectoryMatching = MathF.Abs(finalPosition.Y - target.Y) < 2 && MathF.Abs(finalPosition.X + shift - target.X) < 5
            || mayLeadFarther && !isDash && (finalPosition.X - target.X) * MathF.Sign(target.X - from) > 0;
        if (LevelManager.Instance?.mainDriver is not { trajectoryTutorialCheck: { } sign, mainCamera: { } camera } driver)
            return;
        sign.Node.Active = true;
        // The camera moves while the player aims.
        sign.Node.Area!.AnchorMin = sign.Node.Area.AnchorMax = camera.ToViewport(tutorialMiddle);
        sign.Sprite = trajectoryMatching ? driver.trajectoryOk : driver.trajectoryWrong;
    }
}
