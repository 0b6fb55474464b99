namespace Velbrand;

/// <summary>The lamp of the search tells the search how far its clips are.</summary>
public sealed class RaidLamp : Component
{
    private PvPSearchAnimation? search;

    public override void Created() => search = Node.GetAbove<PvPSearchAnimation>();

    public void OnPvPSearchStartAnimCompleted() => search?.OnPvPSearchStartAnimCompleted();

    public void OnPvPSearchIdleAnimCompleted() => search?.OnPvPSearchIdleAnimCompleted();

    public void OnPvPSearchEndAnimCompleted() => search?.OnPvPSearchEndAnimCompleted();
}
