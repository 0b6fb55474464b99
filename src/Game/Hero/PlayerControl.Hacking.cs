namespace Velbrand;

// The hero's hands on a computer, a safe or a knot, and the glasses on his nose.
public sealed partial class PlayerControl
{
    /// <summary>The hero has reached the computer.</summary>
    public void StartHacking() => (deed as Hacking)?.Type();

    /// <param name="zValue">The depth at which the hero always walks, and to which he returns.</param>
    public void EndHacking(float zValue) => (deed as Hacking)?.Finish();

    /// <summary>The hero is shot at while he hacks.</summary>
    public void StopHack()
    {
        if (deed is Hacking)
            Do(onFoot);
    }

    /// <summary>The hero is back where he came from.</summary>
    public void HackCompleted()
    {
        if (Mission is { } mission)
            mission.timeManager.AddTimer(1, mission.DisableComputerHackEffect, Node);
    }

    /// <summary>A hack dragged onto something in the AR view.</summary>
    public void HackObject(Node detectedObject) => detectedObject.Get<CCCameraHolder>()?.targetCameraController?.PerformArHack();

    public void SetARGlassesTrigger()
    {
        ExitCufflinkMineMode();
        animator.Fire("ARGlassesEffect");
    }

    public void SetARHackTrigger() => animator.Fire("ARHack");

    /// <param name="triggerState">How the hero opens a safe: 2 and 3 a chest, 4 and 5 any other; odd numbers have a wheel at the side.</param>
    public void SetCollectibleAnimationTrigger(float triggerState) => UseHands(triggerState);

    /// <summary>The hero has reached the prisoner whom he unties.</summary>
    public void StartRescueAction() => (deed as Untying)?.OpenKnots();

    internal void UseHands(float state)
    {
        animator.Set("Hacking", true);
        animator.Set("HackState", state);
    }
}
