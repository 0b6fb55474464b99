namespace Velbrand;

/// <summary>One thing of a carousel.</summary>
public interface ICarouselItem
{
    /// <summary>Shows or hides what the player taps to choose it.</summary>
    void SetButtonActive(bool status);

    /// <summary>The darkness that lies over it: the more, the further it is from the middle.</summary>
    void UpdateFade(Colour colour);
}

/// <summary>Where the free space before the first and behind the last item comes from.</summary>
public enum PaddingType
{
    ScreenWidth,
    Custom,
}
