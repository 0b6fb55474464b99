namespace Velbrand;

/// <summary>Scene names, as documents and saves hold them.</summary>
public static class SceneNames
{
    public const string Launch = "Launch", MainMenu = "MainMenu", SceneSwitcher = "SceneSwitcher", Mission = "Mission",
        BaseBuilder = "BaseBuilder", BaseEditorMenu = "BaseEditorMenu", TailorShopSequence = "TailorShopSequence";

    /// <summary>The former map of the levels, now replaced by the main menu.</summary>
    public const string LevelMap = "LevelMapScene";
}
