namespace Velquor.Core;

public sealed partial class COffline2622Pet
{
    public sealed class PetStateInfo
    {
        /// <summary>Whether a pet is summoned.</summary>
        public bool Out;
        public string Name = "";
        public int Level, Hp, MaxHp, Mp, MaxMp;

        /// <summary>How full it is, in hundredths of a per cent.</summary>
        public int Satisfaction;
        public int Exp, ExpMax;
        public int Attack, Defence, Res;

        /// <summary>The id of its creature in the world, -1 for none.</summary>
        public int Nid = -1;
        public byte Mode = MODE_DEFENCE;

        /// <summary>What it carries, 0 for an empty slot.</summary>
        public readonly uint[] ItemIds = new uint[CUIInventory.PetSlots];
        public readonly int[] ItemCounts = new int[CUIInventory.PetSlots], ItemDurs = new int[CUIInventory.PetSlots];
        public readonly int[] Res6 = new int[6];

        internal void Clear()
        {
            Out = false;
            Name = "";
            Nid = -1;
            Mode = MODE_DEFENCE;
            Level = Hp = MaxHp = Mp = MaxMp = Satisfaction = Exp = ExpMax = Attack = Defence = Res = 0;
            Array.Clear(ItemIds);
            Array.Clear(ItemCounts);
            Array.Clear(ItemDurs);
            Array.Clear(Res6);
        }
    }
}
