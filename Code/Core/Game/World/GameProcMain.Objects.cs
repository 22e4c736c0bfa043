namespace Velquor.Core;

// What the rest of the game knows of the things that the server moves.
public partial class CGameProcMain
{
    public const int OBJ2622_TURN = 10, OBJ2622_FX = 11, OBJ2622_GETHRIN_GATE = 12, OBJ2622_POISON_GAS = 13;
    public const int OBJ2622_LOG_LEVER = 14, OBJ25_WOOD_LEVER = 15;
    public const float OBJ2622_GETHRIN_RISE = 10;

    public static void NpcEffect25(uint npc, uint effect)
    {
        if (npc != 0 && effect != 0)
            CharacterEffects.PlayOn((int)npc, (int)effect);
    }

    /// <inheritdoc cref="ObjectEvents.ComesIntoView"/>
    public bool Offline2622ObjectIn(CQ7ShapeExtra shape, uint status) => ObjectEvents.ComesIntoView(shape, status);

    /// <inheritdoc cref="ObjectEvents.TakeResult"/>
    public bool Offline2622ObjectEvent(int type, int result, Packet pkt) => ObjectEvents.TakeResult(type, result, pkt);
}
