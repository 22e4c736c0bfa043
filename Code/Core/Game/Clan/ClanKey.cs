namespace Velquor.Core;

/// <summary>Opens the clan from the touch HUD: its window, or for who is in none the character's page that tells how to found one.</summary>
internal static class ClanKey
{
    [Wiring(WiringGroup.Windows)]
    private static void Wire() => PanelKeys.Register(Open, "clan");

    private static void Open()
    {
        var main = CGameProcedure.s_pProcMain!;
        var character = main.m_pUIVar;
        if (CGameBase.s_pPlayer is { m_InfoBase.iKnightsID: >= 1 } && main.m_pUIClan25 is { m_Children.Count: > 0 } clan)
        {
            if (character.m_bVisible)
                character.SetVisible(false);
            clan.Open25(0, 0);
            return;
        }
        if (character.m_bVisible)
        {
            main.Reply(Q7Lang.L("You are not in a clan. Visit the innkeeper (warehouse) NPC to create one.",
                "Bir klanda değilsin. Klan kurmak için depo görevlisine (Han) git."), LineColor.Yellow);
        }
        main.TaskbarButton25("btn_clan");
    }
}
