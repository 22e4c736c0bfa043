using System.Reflection;

namespace Velquor.Core;

// What is forgotten between two characters.
public partial class CGameProcMain
{
    /// <summary>Seconds since the player last asked the server to save; the command is sent only above <see cref="GameSavePause"/>.</summary>
    public float m_fRequestGameSave;

    public const float GameSavePause = 300;

    // Every number, flag, structure and text of the class, in whichever file it stands, with the value that it had after construction.
    private readonly (FieldInfo Field, object? Value)[] _firstValues;

    private (FieldInfo, object?)[] PlainValues() =>
    [
        .. from field in typeof(CGameProcMain).GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
           where !field.IsInitOnly && (field.FieldType.IsValueType || field.FieldType == typeof(string))
           select (field, field.GetValue(this)),
    ];

    private void RestoreFirstValues()
    {
        foreach (var (field, value) in _firstValues)
            field.SetValue(this, value);
    }

    // The procedure outlives its characters. Each feature empties its lists, arrays and objects here, at construction too.
    private void ForgetCharacter()
    {
        m_fRequestGameSave = GameSavePause;
        ForgetEntry();
        ForgetExtension();
        ForgetAttendance();
        ForgetPerks();
        ForgetSmallMessages();
        ForgetMiners();
        ForgetTaskbar();
        ForgetRouletteWins();
        ForgetZone();
        ForgetMovement();
        ForgetCameraGoal();
        ForgetMail();
        m_BuyStalls25.Clear();
        ForgetFriends();
        ForgetClanAnswers();
        ForgetClanReplies();
        ForgetClanMarks();
        ForgetPrepaidCard();
        ForgetLootSettings();
        ForgetExit();
        ForgetItems();
        ForgetPendingLooks();
        ForgetPreloadedNpcs();
        ForgetStartedAuras();
        ForgetPremium();
        ForgetRepair();
        ForgetStalls();
        ForgetNpc();
        ForgetDeath();
        ForgetQuests();
        ForgetNotices();
        ForgetAutoHunt();
        ForgetParty();
        ForgetSurroundings();
        ForgetPet();
        ForgetKing();
        m_ClanNames25.Clear();
        m_WantedNames25.Clear();
        ForgetMoonWar();
    }
}
