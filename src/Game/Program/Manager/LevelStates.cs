namespace Velbrand;

/// <summary>The kind of level a scene shows. Every scene reads it.</summary>
public enum LOADED_LEVEL_TYPE
{
    NONE = 0,
    PVP = 1,
    BASE_BUILDER_PLAY_TEST = 2,
    CAMPAIGN_BASEBUILDER_LEVEL = 3,
    CAMPAIGN_MANUAL_LEVEL = 4,
    BASEB_UILDER_EDITOR = 5,
    CAMPAIGN_TUTORIAL = 6,
    VIEW_PROFILE = 7,
    LEVEL_REPLAY = 8,
    MAIN_MENU = 9,
}

public sealed class LevelStates
{
    public LOADED_LEVEL_TYPE LevelType { get; set; }
}
