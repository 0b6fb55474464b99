namespace Velbrand;

/// <summary>A zone in which the level itself acts: a ceiling comes down, the helicopter appears, the hero walks into a doorway.</summary>
public sealed class NarrativeObject : Component, IRecorded
{
    private const float CeilingFalls = 0.35f, DustSettles = 1, WalkTime = 0.7f, InsideDepth = 30;

    /// <summary>The ceiling is on the floor: the ways that it closes or opens follow.</summary>
    public event Action<Node>? OnTriggerPublished;

    public bool isFallingAnimationTrigger;

    /// <summary>The ceiling that falls, then the two parts that remain.</summary>
    public Node[] fallingCeilingObj = [];

    /// <summary>The hero walks into the depth here.</summary>
    public bool movePlayerInside;

    /// <summary>The helicopter of the level.</summary>
    public Node? choppenToBeEnabled;

    /// <summary>The zone has acted.</summary>
    private bool isNarrationCompleted;

    public override void Created() => isNarrationCompleted = false;

    public override void TouchBegan(in Contact contact)
    {
        if (isNarrationCompleted || !contact.IsHero())
            return;
        // In a resumed mission it may be there already.
        if (choppenToBeEnabled?.Get<Chopper>() is not { chopperInstance.Active: true })
            choppenToBeEnabled?.Active = true;
        PerformNarration(resume: false);
        LevelManager.Instance?.NoteChange(this);
    }

    /// <param name="resume">The zone acted before the mission was left: only the end is shown.</param>
    public void PerformNarration(bool resume)
    {
        isNarrationCompleted = true;
        if (isFallingAnimationTrigger)
        {
            ShowPiece(0);
            if (resume)
                enableDestroyedCeiling();
            else
                Later(CeilingFalls, enableDestroyedCeiling);
        }
        else if (movePlayerInside && LevelManager.Instance?.playerController is { } hero && hero.CanPlayerMoveUsingJoystick())
            hero.Node.MoveTo(new Vector3(Node.Place.X, hero.Node.Place.Y, InsideDepth), WalkTime);
    }

    InteractableType IRecorded.Kind => InteractableType.kNarrativeObject;

    /// <summary>After a retry the helicopter stays, but the ceiling hangs again: on the floor it would block the hero's way.</summary>
    void IRemembered.Undo()
    {
        if (!isFallingAnimationTrigger)
            return;
        isNarrationCompleted = false;
        CancelLater(enableDestroyedCeiling);
        foreach (Node piece in fallingCeilingObj)
            piece.Active = false;
    }

    void IRecorded.Redo(InteractableObject end) => PerformNarration(resume: true);

    private void enableDestroyedCeiling()
    {
        ShowPiece(1);
        ShowPiece(2);
        Sound.Play("sfx_wall_explosion");
        CameraShake.Blast();
        Later(DustSettles, updateTrigger);
    }

    private void updateTrigger() => OnTriggerPublished?.Invoke(Node);

    private void ShowPiece(int piece)
    {
        if (piece < fallingCeilingObj.Length)
            fallingCeilingObj[piece].Active = true;
    }
}
