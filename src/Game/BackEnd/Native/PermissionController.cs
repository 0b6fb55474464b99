namespace Velbrand;

/// <summary>Asks the player for permissions. On a computer nothing is asked, and all are granted at once.</summary>
public sealed class PermissionController : Component
{
    public static int selectedPermission;

    public enum OPTIONS
    {
        NONE = 0,
        READ_EXTERNAL_STORAGE = 1,
        WRITE_EXTERNAL_STORAGE = 2,
        READ_PHONE_STATE = 3,
        CALL_PHONE = 4,
        READ_CALL_LOG = 5,
        WRITE_CALL_LOG = 6,
        ADD_VOICEMAIL = 7,
        USE_SIP = 8,
        PROCESS_OUTGOING_CALLS = 9,
        CAMERA = 10,
        READ_CONTACTS = 11,
        WRITE_CONTACTS = 12,
        GET_ACCOUNTS = 13,
        SEND_SMS = 14,
        RECEIVE_SMS = 15,
        READ_SMS = 16,
        RECEIVE_WAP_PUSH = 17,
        RECEIVE_MMS = 18,
        READ_CALENDAR = 19,
        WRITE_CALENDAR = 20,
        ACCESS_FINE_LOCATION = 21,
        ACCESS_COARSE_LOCATION = 22,
        RECORD_AUDIO = 23,
        BODY_SENSORS = 24,
        MAX_OPTIONS = 25,
    }

    /// <summary>Passes the answer on to the splash, which may be waiting for it.</summary>
    public void PermissionResponseCallback(bool isPermissionGranted) =>
        GameManager.Instance.splashContainer?.Get<SplashLoader>()?.PermissionCallBack(isPermissionGranted);

    public void grantPermission(OPTIONS option)
    {
        selectedPermission = (int)option;
        PermissionResponseCallback(true);
    }

    public string getPermissionValue(int code)
    {
        selectedPermission = code;
        return ((OPTIONS)code).ToString();
    }

    public void initHelpText()
    {
    }

    public void request()
    {
    }
}
