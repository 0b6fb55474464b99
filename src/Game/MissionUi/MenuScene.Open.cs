/*
 * Passes the menu's resume call straight on to Open.Seam.
 */
namespace Velbrand;

public sealed partial class MenuScene : Component
{
    public void ResumeGame() => Open.Seam();
}
