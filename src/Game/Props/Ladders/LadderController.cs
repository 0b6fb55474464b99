namespace Velbrand;

/// <summary>A ladder with its stops. It may be out of reach until a computer is hacked, which drops it.</summary>
public sealed partial class LadderController : Component
{
    public BoxCollider? boxCollider;
    /// <summary>The platform at the top of the ladder.</summary>
    public BoxCollider? ladderTopboxCollider;
    public PlayerControl? player;
    public bool rightFacing;
    /// <summary>The stick was last held down, not up.</summary>
    public bool isjoyStickDown;
    /// <summary>From bottom to top.</summary>
    public List<LadderStop> ladderStopsList = [];

    /// <summary>The line on which the hero climbs.</summary>
    private float centerX;
    private TriggersController? triggers;

    public override void FirstFrame()
    {
        InputController.OnMoving += OnMoving;
        player = LevelManager.Instance?.playerController;
        boxCollider = Node.Get<BoxCollider>();
        if (boxCollider is { Bounds: var bounds })
            centerX = rightFacing ? bounds.Min.X + 2 : bounds.Max.X - 2;
        triggers = LevelManager.Instance?.unlockTriggersController;
        triggers?.OnTriggerRecieved += OnTriggerRecieved;
    }

    public override void Destroyed()
    {
        InputController.OnMoving -= OnMoving;
        triggers?.OnTriggerRecieved -= OnTriggerRecieved;
    }

    public void OnMoving(Vector2 moveDirection, TouchState touchState, Vector2 deltaPos, JoyStickDirection dir)
    {
        if (touchState == TouchState.Touching && dir is JoyStickDirection.Down or JoyStickDirection.Up)
            isjoyStickDown = dir == JoyStickDirection.Down;
    }

    public void OnTriggerRecieved(object sender)
    {
        if ((sender as Node)?.Get<SecurityRoom>() is not null)
            Later(0.8f, enableLadderDropAnim);
    }

    public void enableLadderDropAnim()
    {
        foreach (LadderStop stop in ladderStopsList)
        {
            // The second level keeps its ladders as they are.
            if (GameManager.Instance.currentLevelCode != "L2")
                stop.Node.Active = true;
            stop.ladderDropingAnim?.Get<Animator>()?.On = true;
        }
    }
}
