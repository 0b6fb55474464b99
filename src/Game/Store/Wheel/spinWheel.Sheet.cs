namespace Velbrand;

// The sheet beside the wheel: the rule or the prize, and the spins that are left.
public sealed partial class spinWheel
{
    private const float CountTime = 0.6f;

    public Node dismissButton = null!;
    public Button spinButton = null!;
    public Label spinButtonText = null!;

    /// <summary>The pages with the rule and with the prize; one of them is shown.</summary>
    public Node rulePage = null!, winPage = null!;
    public Label rule = null!, wonAmount = null!;
    public Image wonIcon = null!;
    public WheelSpin freeSpin = null!, bonusSpin = null!;

    private static string Text(string key) => LocalizationManager.Instance.GetText(key);

    private void ShowRule()
    {
        (rulePage.Active, winPage.Active) = (true, false);
        rule.Text = Text(Session.CanSpin ? "wheelRule" : "wheelRest");
    }

    private void ShowSpins()
    {
        int taken = Session.SpinsTaken;
        freeSpin.Show(taken == 0);
        bonusSpin.Show(Session.CanSpin);
        spinButton.Interactable = Session.CanSpin;
        spinButtonText.Text = Text(taken != 1 ? "uiSpin" : isFreeSpin ? "uiSpinNow" : "uiSpinAgain");
    }

    /// <summary>The field lights up in two steps, and the number counts up.</summary>
    private void ShowWin()
    {
        if (Won is not { } won || GetGlowIndexForAngle(randomFinalAngle) is not { } field || !Node.IsShown)
            return;
        (rulePage.Active, winPage.Active) = (false, true);
        wonIcon.Sprite = World.Resources.Load<Sprite>(won.rewardType == SpinWheelRewardItemInfoModal.SpinWheelRewardType.Intel
            ? "Sprites/UIIcons/Intel" : "Sprites/UIIcons/Badge");
        int amount = (int)(won.rewardValue * Factor);
        Node.Blend(0, amount, CountTime, number => wonAmount.Number = (int)MathF.Round(number));
        TapSound.Play("sfx_wheel_win");
        disc.Light(field, true);
        StartRoutine(LightUp(disc.rewardHighlightImages[field]));
    }

    /// <summary>The light flashes at 60 per cent, goes dark, and then stays on.</summary>
    private static IEnumerator<Wait> LightUp(Image light)
    {
        light.Alpha = 0.6f;
        yield return 0.12f;
        light.Alpha = 0;
        yield return 0.12f;
        light.Alpha = 1;
    }

    private void PutOut()
    {
        for (int i = 0; i < WheelDisc.Fields; i++)
            disc.Light(i, false);
    }
}

/// <summary>The mark of a spin on the sheet: still free, or used.</summary>
public sealed class WheelSpin : Component
{
    public Image token = null!;
    public Image? row;
    public Label text = null!;
    public Label? factor;
    public Sprite? openRow, usedRow, openToken, usedToken;
    public Colour openText, openFactor, usedText;

    public void Show(bool isLeft)
    {
        row?.Sprite = isLeft ? openRow : usedRow;
        token.Sprite = isLeft ? openToken : usedToken;
        text.Colour = isLeft ? openText : usedText;
        factor?.Colour = isLeft ? openFactor : usedText;
    }
}
