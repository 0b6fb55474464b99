namespace Velbrand;

/// <summary>A banner that says the mission is done and closes by itself. The end of its closing animation ends the mission.</summary>
public sealed class MissionFinishedPopUp : Component
{
    private const float Seconds = 4;

    public override void FirstFrame()
    {
        Node.Get<Animator>()?.Play("MissionCompleteOpen");
        Later(Seconds, HidePopUp);
    }

    public void HidePopUp() => Node.Get<Animator>()?.Play("MissionCompleteClose");

    public void EndBattleAction() => LevelManager.Instance?.ShowMissionFinishedScreen();
}
