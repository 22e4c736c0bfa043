namespace Velquor.Tests.View;

/// <summary>The player's character; <see cref="UiTest"/> takes it away again.</summary>
internal static class TestPlayer
{
    public static string Name
    {
        set => (CGameBase.s_pPlayer ??= new CPlayerMySelf()).m_InfoBase.szID = value;
    }
}
