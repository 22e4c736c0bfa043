using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What the tests of the generator, crafting, boxes, rental and mining share.</summary>
internal static class CraftingPlay
{
    public const short Tinker = 13030, Lender = 13031, Outfitter = 13032;
    public const uint Gem = 810952000, Iron = 379200000, Carp = 379201000, Pickaxe = 190001000, Rod = 191001000, EelBroth = 389161000;
    public const uint Parcel = 379210000, Chest = 379211000, Casket = 379212000;

    extension(BagPlay play)
    {
        /// <summary>Gives the byte channel the connection that it lacks.</summary>
        public void PlugByteChannel()
        {
            var workshop = new Workshop(play.World);
            COffline2622Seal.HostRaw = body =>
            {
                if (body[0] == Workshop.ListRecipes)
                    COffline2622CombineBook.Recv(workshop.Answer(play.OnServer, body));
                else
                    COffline2622Combinate.Recv(workshop.Answer(play.OnServer, body));
            };
        }
    }
}
