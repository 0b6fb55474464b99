namespace Velbrand;

/// <summary>Forwards the events in the clips of the search's lamp to the search.</summary>
public sealed class RaidLamp : Component
{
    private PvPSearchAnimation? search;

    public override void Created() => search = Node.GetAbove<PvPSearchAnimation>();

    public void OnPvPSearchStartAnimCompleted() => search?.OnPvPSearchStartAnimCompleted();

    public void OnPvPSearchIdleAnimCompleted() => search?.OnPvPSearchIdleAnimCompleted();

    public void OnPvPSearchEndAnimCompleted() => search?.OnPvPSearchEndAnimCompleted();
}
