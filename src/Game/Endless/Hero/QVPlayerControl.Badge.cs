namespace Velbrand;

// The bar over the hero's head and the one on the screen.
public sealed partial class QVPlayerControl
{
    public Node? HealthPointsBg, damageTakenBar;
    public PictureRenderer? HealthProgressBar;

    private LifeBar? badge;

    public bool IsFacingRight
    {
        get => Node.Scale.X >= 0;
        set => Facing.Turn(Node, value, HealthPointsBg);
    }

    public void SetUpHealthBar()
    {
        if (badge is not null || HealthProgressBar is not { } fill || HealthPointsBg is not { } frame)
            return;
        badge = new LifeBar(this, fill, damageTakenBar, totalLives);
        Mission?.PartitionHealthBar(totalLives, frame, 34);
        if (Mission?.mainDriver is { lives.lifesProgressBar: { } bar } driver)
            driver.PartitionHealthBar(totalLives, bar.Node);
        UpdateHealth(false);
    }

    /// <param name="deductHealth">Not used: the bars remember what they showed.</param>
    public void UpdateHealth(bool deductHealth)
    {
        badge?.Show(lifes);
        Mission?.mainDriver?.lives?.UpdatePlayerLife((float)lifes / totalLives);
    }
}
