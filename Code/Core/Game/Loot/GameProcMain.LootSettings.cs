namespace Velquor.Core;

// The server keeps which kinds of loot a character picks up.
public partial class CGameProcMain
{
    private const byte LootSettingsFeature = 179, LootSettingsRequest = 1;

    public bool m_bLootKnown25, m_bLootAsked25;

    /// <summary>Whether the answer is taken without a word to the player (sessiz: silent).</summary>
    public bool m_bLootSessiz25;

    private void AskLootSettingsOnce()
    {
        if (m_bLootKnown25 || m_bLootAsked25 || !IsOwnCharacterKnown || s_pPlayer!.m_InfoBase.iLevel <= 0)
            return;
        m_bLootAsked25 = m_bLootSessiz25 = true;
        MsgSend_Hook25(LootSettingsFeature, [LootSettingsRequest]);
    }

    private void ForgetLootSettings() => m_bLootKnown25 = m_bLootAsked25 = m_bLootSessiz25 = false;
}
