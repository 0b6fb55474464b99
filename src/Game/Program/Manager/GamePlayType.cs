namespace Velbrand;

/// <summary>What the player chose in the menus.</summary>
public enum GamePlayType
{
    None = 0,
    Campaign = 1,
    PVP = 2,
    CampaignTestPlay = 3,
}
