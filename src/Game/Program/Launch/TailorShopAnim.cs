namespace Velbrand;

/// <summary>The hero's walk to his tailor as a scene of its own. Behind the shop lies the hideout.</summary>
public sealed class TailorShopAnim : Component
{
    private const string Music = "music_velbrand_intro";

    public Animator heroAnim = null!;

    public override void FirstFrame() => SoundManager.Instance.PlayMusic(Music, 0);

    public void OnPlayerWalkPause() => heroAnim.Fire("BackPose");

    public void OnPlayerWalkResume() => heroAnim.Fire("Walk");

    public void OnPlayerBackWalk() => heroAnim.Fire("BackWalk");

    public void OnIntroAnimationCompleted()
    {
        SoundManager.Instance.Stop(Music);
        GameManager.Instance.LoadScene(SceneNames.BaseBuilder, "", LOADED_LEVEL_TYPE.BASEB_UILDER_EDITOR, LoadTime.Usual);
    }
}
