namespace Velbrand;

// Replace by the real one.
public sealed partial class EnemyPatrol
{
    public bool IsOnStairCases
    {
        get => isOnStairCases;
        set
        {
            Open.Seam();
            isOnStairCases = value;
        }
    }
}
