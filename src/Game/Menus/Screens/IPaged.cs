namespace Velbrand;

/// <summary>A screen, or a part of one, that leads from page to page: the back key turns one back before it leaves the screen.</summary>
public interface IPaged
{
    /// <summary>Turns one page back. Returns false on the first page.</summary>
    bool TurnBack();
}
