using static Velquor.Core.CGameProcedure;
using static Velquor.Core.GameDef;

namespace Velquor.Core;

/// <summary>Effects on characters around, some of which each nation has of its own.</summary>
internal static class CharacterEffects
{
    public const int FxArrivalDorvask = 10020, FxArrivalVantiel = 10019;

    public static void PlayByNation(CPlayerBase character, int dorvaskFx, int vantielFx)
    {
        if (character.Nation() is NATION_DORVASK or NATION_VANTIEL)
            PlayOn(character.IDNumber(), character.Nation() == NATION_DORVASK ? dorvaskFx : vantielFx);
    }

    public static void PlayOn(int id, int fx) => s_pFX?.TriggerBundle(id, -1, fx, id, -1, 0, -1);
}
