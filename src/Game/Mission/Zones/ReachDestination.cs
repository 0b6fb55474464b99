namespace Velbrand;

/// <summary>A place that is the goal of the mission: reaching it wins.</summary>
public sealed class ReachDestination : Component
{
    public bool reached;

    public override void Created() => Node.Layer = Layers.Trigger;

    public override void TouchBegan(in Contact contact)
    {
        if (reached || !contact.IsHero() || LevelManager.Instance is not { missionCompleted: false } mission)
            return;
        reached = true;
        mission.objectiveController.UpdateObjective(ObjectiveType.ReachSpecificPlace);
        mission.CheckIfLevelFinished();
    }
}
