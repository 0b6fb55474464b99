namespace Velbrand;

// Guards open the doors they walk through, and stand in front of the hero's hiding spot.
public sealed partial class EventSource
{
    private const float TimeToPass = 0.5f;

    /// <summary>A guard has come to where the hero hides, and has not left since.</summary>
    private bool isGuardInFront;

    private bool IsWhereHeroHides => hero is { IsPlayerHidden: true } && hiderInstance is { } hider && ReferenceEquals(hero.playerHiderInstance, hider);

    /// <summary>Then the hero is offered only the blow. Once he is out, the guard no longer matters.</summary>
    private bool IsGuarded => isGuardInFront && IsWhereHeroHides;

    private void GuardCame(Node who)
    {
        if (who.GetAbove<EnemyPatrol>() is { isEnemySpawned: true } guard)
            OpenDoorFor(guard);
        else if (who.GetAbove<NarrativeEnemyBehaviour>() is { } character)
            OpenDoorFor(character);
        isGuardInFront |= IsWhereHeroHides;
    }

    private void GuardWent(Node who)
    {
        EnemyPatrol? guard = who.GetAbove<EnemyPatrol>();
        if (guard is not null && Node.Name == (guard.Node.WorldScale.X >= 0 ? "EventSourceRight" : "EventSourceLeft"))
        {
            if (guard.isEnemySpawned)
            {
                OpenDoorFor(guard);
                guard.CheckForBoundsWithDelay(TimeToPass);
            }
        }
        else if (who.GetAbove<NarrativeEnemyBehaviour>() is { } character)
            OpenDoorFor(character);
        isGuardInFront = false;
    }

    private void OpenDoorFor(Component who)
    {
        if (panelInstance is { isOpen: false } door)
            door.TriggerDoor(who.Node);
    }
}
