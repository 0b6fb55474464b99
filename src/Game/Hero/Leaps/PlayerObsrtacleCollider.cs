namespace Velbrand;

/// <summary>The zone around a flying hero: every obstacle that it meets lets him through until he has landed.</summary>
public sealed class PlayerObsrtacleCollider : Component
{
    public List<Collider>? allTriggeredCol;
    /// <summary>Colliders where the hero will land: these stay solid.</summary>
    public List<Collider>? allTrajectoryEndPointColliders;

    public override void Enabled() => (allTriggeredCol, allTrajectoryEndPointColliders) = ([], []);

    public override void TouchBegan(in Contact contact)
    {
        if (contact.Other is not { Node.Tag: Tags.Obstacles } obstacle || allTriggeredCol is not { } passed
            || passed.Contains(obstacle) || allTrajectoryEndPointColliders?.Contains(obstacle) is true)
            return;
        obstacle.On = false;
        passed.Add(obstacle);
    }

    public override void Disabled()
    {
        SwitchOn(allTriggeredCol);
        SwitchOn(allTrajectoryEndPointColliders);
        (allTriggeredCol, allTrajectoryEndPointColliders) = (null, null);
    }

    /// <summary>Keeps everything below the end of the curve solid.</summary>
    public void reEnableTrajectoryEndCollider(Vector3 finalPosition)
    {
        Vector2 end = new(finalPosition.X, finalPosition.Y);
        allTrajectoryEndPointColliders = [.. World.Physics.FindAll(Probe.Line(end - new Vector2(0, 1), end), Layer.Everything)
            .Select(static hit => hit.Collider).Where(static collider => collider.Node.Tag == Tags.Obstacles)];
        SwitchOn(allTrajectoryEndPointColliders);
    }

    public IEnumerator<Wait> reenableObstacles(Collider obs)
    {
        yield return 0.5f;
        obs.On = true;
        allTriggeredCol?.Remove(obs);
    }

    private static void SwitchOn(List<Collider>? colliders)
    {
        foreach (Collider collider in colliders ?? [])
            if (!collider.Gone)
                collider.On = true;
    }
}
