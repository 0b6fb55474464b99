namespace Velbrand;

/// <summary>
/// Behind a guard the world waits for one tap: the action button beats, and a line explains it until the player has managed it once.
/// </summary>
public sealed class StabHint : Component
{
    private const string Fist = "hintBehind", Boot = "hintBehindKick";
    private const float Patience = 1.2f, Pulse = 0.08f, PulseTime = 0.8f;

    public Node sheet = null!, actionButton = null!;
    public TextLocalizer line = null!;

    private float waited;
    private bool isKnown;

    public override void Created() => isKnown = Preferences.Player.Int(Fist) > 0;

    internal static void Forget() => Preferences.Player.Set(Fist, 0);

    public override void EachFrame()
    {
        bool isReady = LevelManager.Instance is { playerController.inStealthAttackPose: true };
        if (!isReady && sheet.Active)
        {
            isKnown = true;
            Preferences.Player.Set(Fist, 1);
        }
        waited = isReady ? waited + World.Time.Delta : 0;
        sheet.Active = waited > Patience && !isKnown && DialogueController.instance is { displaying: false };
        if (sheet.Active)
            NameButton();
        float beat = isReady ? Pulse * (1 - MathF.Cos(waited * 2 * MathF.PI / PulseTime)) : 0;
        actionButton.Scale = new(1 + beat, 1 + beat, 1);
    }

    /// <summary>The button shows a fist with a knife, or a boot where the hero kicks the guard over an edge.</summary>
    private void NameButton()
    {
        string key = LevelManager.Instance?.cameraController?.stealthAttackEnemy?.kickActionButton is { Node.IsShown: true } ? Boot : Fist;
        if (line.TargetKeys[0] != key)
            line.TargetID = key;
    }
}
