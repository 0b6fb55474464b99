namespace Velbrand;

// What shows a guard's mood: the gauge over him, his cone of sight, and the arm with the gun.
public sealed partial class EnemyPatrol
{
    private const float GaugeSize = 2.5f, SearchGaugeSize = 2.3f, IconDelay = 0.2f;

    /// <summary>Shows the gauge for the guard's present state, or with the question mark of a search.</summary>
    /// <param name="time">Seconds; infinite: until it is removed.</param>
    public void ShowModeIndicator(float time, bool forceSearch = false)
    {
        if (isEnemyDied || modeIndicator is not { } gauge)
            return;
        RemoveModeIndicator();
        gauge.Node.Active = true;
        gauge.Node.LocalPosition = enemyBehaviour.weaponIconPosition;
        enemyBehaviour.CheckAndAdjustWeaponIconPosition();
        gauge.totalTime = time;
        gauge.Node.Rotation = Readable;
        SizeGauge(forceSearch ? SearchGaugeSize : GaugeSize);
        if (forceSearch)
        {
            Mutter("sfx_enemy_search");
            gauge.ResetToSearchMode();
            return;
        }
        if (currentState == EnemyState.Aware)
        {
            Mutter("sfx_enemy_notice");
            gauge.ResetToAwareMode();
        }
        else if (currentState is EnemyState.Alert or EnemyState.SearchAware)
        {
            gauge.ResetToAlertMode();
        }
        else if (currentState is EnemyState.Search or EnemyState.ForceMove or EnemyState.CufflinkForceMove)
        {
            Mutter("sfx_enemy_search");
            gauge.ResetToSearchMode();
        }
        enemyBehaviour.DisableStatusForButtons(null);
    }

    /// <summary>Soon afterwards the icon of the hero's weapon comes back.</summary>
    public void RemoveModeIndicator()
    {
        if (modeIndicator is { Node.Active: true } gauge)
        {
            gauge.ResetAllModes();
            gauge.Node.Active = false;
        }
        CancelLater(CheckAndEnablePlayerSelectedWeapon);
        Later(IconDelay, CheckAndEnablePlayerSelectedWeapon);
    }

    public void EnableOrDisableVisionCone(bool status) => VisionScopeSprite?.Node.Active = status && !isEnemyDied;

    /// <summary>Lowers the arm with the gun after a moment, or hides it at once.</summary>
    public void DisableHandsWithDelay(bool status)
    {
        if (status)
            Arm.Lower();
        else
            Arm.Hide();
    }

    /// <summary>Keeps the gauge at one size in the world, whatever the guard's own scale.</summary>
    private void SizeGauge(float size)
    {
        Vector3 own = Node.WorldScale;
        modeIndicator!.Node.Scale = new(size / MathF.Abs(own.X), size / own.Y, 1);
    }
}
