namespace Velbrand;

/// <summary>What is said over a guard's body.</summary>
/// <param name="Dialogue">-1: nothing.</param>
/// <param name="WhenNear">As soon as the hero comes near; otherwise at once.</param>
internal sealed record LastWords(int Dialogue, bool WhenNear = false, bool Pings = false, float Delay = 0, bool HidesHud = false, float HudDelay = 0,
    bool Darkens = false)
{
    public static readonly LastWords None = new(-1);

    public static LastWords Of(GameCharacter row) => row.dialogueIndex < 0 ? None
        : new(row.dialogueIndex, row.triggersInProximity, row.ping, row.delayTime, row.disableHUD, row.hudAppearDelay, row.darkenScreen);
}
