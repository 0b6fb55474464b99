namespace Velbrand;

/// <summary>
/// A screen of the stack that wants to know when it comes and goes. Such a screen decides itself what going back means:
/// the two result screens leave for the main menu.
/// </summary>
public abstract class UIBase : Component
{
    /// <summary>Seconds until a report shows its buttons. A tap before that is still meant for what they cover: weapons, gunmen, the last words.</summary>
    protected const float ReadingTime = 1;

    /// <summary>False until a report shows its buttons: whoever presses the back key before that means to pause the mission or to skip a film.</summary>
    public virtual bool HasWayBack => true;

    /// <summary>Each time the screen is opened or shown again.</summary>
    public virtual void SetData(object? data)
    {
    }

    /// <summary>After the screen has come back because the one above it was left.</summary>
    public virtual void InitClass()
    {
    }

    /// <summary>The player goes back from this screen.</summary>
    public virtual void BackButtonPress()
    {
    }

    public virtual void HomeButtonPress()
    {
    }

    /// <summary>Whoever goes on tapping on his weapons has not seen yet which buttons come up there: another raid, for example, costs badges.</summary>
    protected IEnumerator<Wait> AwaitReader(Action showButtons)
    {
        yield return ReadingTime - Interface.DoubleClick;
        for (float still = 0; still < Interface.DoubleClick; still += World.Time.RealDelta)
        {
            if (World.Touches.WentDown)
                still = 0;
            yield return Wait.Frame;
        }
        showButtons();
    }
}
