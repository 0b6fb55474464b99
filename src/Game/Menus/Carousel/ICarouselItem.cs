namespace Velbrand;

/// <summary>One thing of a carousel.</summary>
public interface ICarouselItem
{
    /// <summary>Shows or hides what the player taps to choose it.</summary>
    void SetButtonActive(bool status);

    /// <summary>Darkens the item, more the further it is from the middle.</summary>
    void UpdateFade(Colour colour);
}

/// <summary>How the free space before the first and behind the last item is measured.</summary>
public enum PaddingType
{
    ScreenWidth,
    Custom,
}
