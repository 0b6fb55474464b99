using System.Collections.Concurrent;

namespace Velbrand.Tests;

/// <summary>What calls a player back who has left the game.</summary>
[Collection(ServerTests.Name)]
public sealed class NotificationsTests : IDisposable
{
    private readonly LaunchStage stage = new();

    public void Dispose()
    {
        Device.ShowNotice = null;
        stage.Dispose();
    }

    [Fact]
    public void A_player_who_leaves_is_notified_after_two_days_unless_he_returns()
    {
        Launch();
        stage.World.Tell(Notice.WentToBackground);
        stage.World.Tell(Notice.WentToBackground);
        List<PlannedNotification> plan = Plan();
        Assert.Equal(["Agent, we need you back in the field", "Agent, we need you back in the field"], plan.Select(static one => one.message));
        Assert.All(plan, static one => Assert.InRange(one.time - DateTimeOffset.UtcNow.ToUnixTimeSeconds(), 172500, 172800));
        stage.World.Tell(Notice.CameBack);
        Assert.Empty(Plan());

        // The program ends, and the next one takes back what it has planned.
        stage.World.Tell(Notice.Quitting);
        Assert.Single(Plan());
        Launch();
        Assert.Empty(Plan());
        LocalNotification notifications = LocalNotification.Instance!;
        Assert.Equal((0, -1, -1), (notifications.NotificationCount, notifications.GetNotificationID(1), notifications.GetNotificationID(2)));
    }

    [Fact]
    public void The_game_starts_with_any_number_of_planned_notifications_in_the_preferences()
    {
        Preferences.Player.Set("NotificationCount", int.MaxValue);
        Launch();
        Assert.Equal(0, LocalNotification.Instance!.NotificationCount);
    }

    [Fact]
    public void A_notice_comes_while_the_game_stands_still_unless_it_was_cancelled()
    {
        Launch();
        ConcurrentQueue<string> shown = [];
        Device.ShowNotice = (title, message) => shown.Enqueue($"{title}: {message}");
        INotificationService service = LocalNotification.Instance!.Service;
        service.Cancel(service.Schedule("Velbrand", "never", 2));
        service.Schedule("Velbrand", "now", 2);
        Assert.True(SpinWait.SpinUntil(() => !shown.IsEmpty, 60_000));
        Assert.Equal(["Velbrand: now"], shown);
    }

    [Theory]
    [InlineData("left/button", true)]
    [InlineData("right/button", false)]
    public void The_player_says_whether_he_wants_to_hear_of_raids(string answer, bool isWanted)
    {
        stage.HasMenu = true;
        Launch();
        stage.Player.userInfo!.firstLaunch = false;
        Launch();
        stage.Until(() => stage.Manager.IsIdleInMenu);
        LocalNotification notifications = LocalNotification.Instance!;
        notifications.showNotificationAlert();
        stage.Hand.Press(answer);
        Assert.Equal(isWanted, notifications.IsLocalNotificationEnabled);

        // A player who refuses is asked twice at most.
        PushNotifications push = stage.Manager.AddComponent<PushNotifications>();
        Assert.Equal((!isWanted, !isWanted, false), (push.showNotificationAlert(), push.showNotificationAlert(), push.showNotificationAlert()));
    }

    private static List<PlannedNotification> Plan() =>
        JsonFields.Read<List<PlannedNotification>>(GameFiles.Persistent.ReadText(PlannedNotifications.File));

    private void Launch()
    {
        stage.Launch();
        stage.Until(() => stage.Manager.gameLaunched);
    }
}
