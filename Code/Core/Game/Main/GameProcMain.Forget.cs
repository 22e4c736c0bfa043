namespace Velquor.Core;

// What is forgotten between two characters.
public partial class CGameProcMain
{
    /// <summary>Seconds since the player last asked the server to save; the command is sent only above <see cref="GameSavePause"/>.</summary>
    public float m_fRequestGameSave;

    public const float GameSavePause = 300;

    // The procedure outlives its characters. Each feature gives its fields their first values here, at construction too.
    private void ForgetCharacter()
    {
        m_fRequestGameSave = GameSavePause;
        ForgetEntry();
        ForgetExtension();
        ForgetSmallMessages();
        ForgetTaskbar();
        ForgetRouletteWins();
        ForgetZone();
        ForgetMovement();
        ForgetCameraGoal();
        ForgetMail();
        ForgetFriends();
        ForgetClanAnswers();
        ForgetPrepaidCard();
        ForgetLootSettings();
        ForgetExit();
        ForgetItems();
        ForgetPendingLooks();
        ForgetPreloadedNpcs();
        ForgetStartedAuras();
        ForgetPremium();
        ForgetRepair();
        ForgetNpc();
        ForgetDeath();
        ForgetQuests();
        ForgetNotices();
        ForgetAutoHunt();
        ForgetParty();
        ForgetSurroundings();
    }
}
