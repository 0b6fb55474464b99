/*
 * Init hands over to Open.Seam and reads nothing from its level.
 */
namespace Velbrand;

public sealed partial class LevelScreen : UIBase
{
    public void Init(LevelModel level) => Open.Seam();
}
