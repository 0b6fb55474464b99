/*
 * Plans a reminder through the service that LocalNotification holds. Init must find that component
 * first; while pluginClass is null, SetNotification only fills the fields.
 */
namespace Velbrand;

public static class AndroidHelper
{
    /// <summary>One notification after some minutes, for phones.</summary>
    public sealed class AndroidNotification
    {
        private const int Minute = 60, Thousand = 1000;

        public static INotificationService? pluginClass;

        /// <summary>In milliseconds.</summary>
        public double TimeDelay;
        public string Message = "";
        public string TitleText = "";
        public string IconName = "";
        public string MainActivity = "";

        public void Init() => pluginClass = LocalNotification.Instance?.Service;

        public void SetNotification(string _message, double _minutes)
        {
            (TitleText, IconName, Message, MainActivity) = ("Velbrand", "notify_icon_dice_96", _message, Device.PackageName);
            // For 2 minutes this is 120000, handed to the service as 120 seconds; the cast drops
            // fractions.
            TimeDelay = _minutes * Minute * Thousand;
            if (pluginClass is null)
                return;
            Log.Write("Plugin Class Call");
            pluginClass.Schedule(TitleText, Message, (int)(TimeDelay / Thousand));
        }

        /// <summary>
        /// The service is shared, so this also cancels what LocalNotification has planned.
        /// </summary>
        public void ClearAllNotification() => pluginClass?.CancelAll();
    }
}
