namespace Velbrand;

/// <summary>
/// The outline around guards and devices in the view through the glasses: red for enemies, green for devices on the hero's side. Devices are
/// shown in colour there, and their mounts can be tapped. A computer has its own green outline while it can be hacked.
/// </summary>
public sealed class ARmodePropOutline : Component
{
    private const float GuardWidth = 0.12f;

    private static readonly Colour theirs = new(1, 0, 0), yours = new(0, 1, 0);

    /// <summary>Objects shown in colour, each with its usual layer.</summary>
    private readonly List<(Node Node, Layer Usual)> layerSwitchGO = [];

    private bool isComputer;
    private IHackable? hackableObj;
    private SelectionOutline? rim;
    private Material? guardRim;
    private CameraController? view;

    private static bool IsEndless => GameManager.Instance.isInfiniteLevel;

    public override void FirstFrame()
    {
        if (IsEndless)
            return;
        view = LevelManager.Instance?.cameraController;
        if (view is null)
            Log.Write("cameraController not found");
        FetchARmaterial();
        hackableObj = Node.GetBelow<IHackable>(hidden: true);
        isComputer = hackableObj is SecurityRoom;
        hackableObj?.OnHacked += HackedColorUpdate;
        Attend(true);
    }

    public override void Enabled() => Attend(true);

    public override void Disabled()
    {
        if (view is null)
            return;
        ExitARMode();
        Attend(false);
    }

    /// <summary>Finds the pictures that get an outline: a guard's figure, or the drawings of a device.</summary>
    public void FetchARmaterial()
    {
        if (Node.Get<FigureRenderer>() is { } figure)
        {
            guardRim = figure.Outline ??= new Material { Amount = 0 };
            return;
        }
        // The pad in front of a computer does not belong to it.
        var pictures = Node.GetAllBelow<PictureParts>(hidden: true).Where(static drawing => drawing.Node.GetAbove<SecurityRoom>() is null)
            .SelectMany(static drawing => drawing.Pictures).ToList();
        rim = new SelectionOutline(pictures);
        foreach (PictureRenderer picture in pictures)
            layerSwitchGO.Add((picture.Node, picture.Node.Layer));
        foreach (CCCameraHolder mount in Node.GetAllBelow<CCCameraHolder>(hidden: true))
            layerSwitchGO.Add((mount.Node, mount.Node.Layer));
    }

    public void EnterARMode()
    {
        if (guardRim is { } guard)
        {
            (guard.Amount, guard.Colour) = (GuardWidth, theirs);
            return;
        }
        foreach ((Node part, Layer _) in layerSwitchGO)
            part.Layer = Layers.AREffected;
        rim?.MoveTo(Layers.AREffected);
        if (hackableObj is not { } device)
            return;
        if (isComputer)
            SetSilhouetteActiveForComputer(!device.IsHacked());
        else
            ShowRim(device.IsHacked() ? yours : theirs);
    }

    public void ExitARMode()
    {
        guardRim?.Amount = 0;
        if (isComputer)
            hackableObj?.ARExitSilhouetteCheck();
        else
            rim?.Show(false);
        foreach ((Node part, Layer usual) in layerSwitchGO)
        {
            if (!part.Gone)
                part.Layer = usual;
        }
        rim?.MoveTo(Layers.Default);
    }

    public void SetSilhouetteActiveForComputer(bool status)
    {
        if (status)
            ShowRim(SelectionOutline.highlightColor);
        else
            rim?.Show(false);
    }

    /// <summary>The device has just been hacked.</summary>
    public void HackedColorUpdate()
    {
        if (isComputer)
            rim?.Show(false);
        else
            ShowRim(yours);
    }

    private void ShowRim(Colour colour)
    {
        rim?.Colour = colour;
        rim?.Show(true);
    }

    private void Attend(bool isOn)
    {
        view?.OnEnterARMode -= EnterARMode;
        view?.OnExitARMode -= ExitARMode;
        if (!isOn)
            return;
        view?.OnEnterARMode += EnterARMode;
        view?.OnExitARMode += ExitARMode;
    }
}
