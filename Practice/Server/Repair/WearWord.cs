namespace Velquor.Practice.Server;

/// <summary>The word that wears a player's gear down, or makes it whole.</summary>
[JoinsWorld]
internal sealed class WearWord
{
    public WearWord(GameWorld world) =>
        world.TryingWords.Add(new TryingWord("+wear", "PERCENT (0-100: how whole your gear is) / YÜZDE (0-100: giydiklerinin sağlamlığı)", (visitor, numbers) =>
        {
            if (numbers is not [<= 100 and var percent])
                return false;
            world.Wear.SetAll(visitor, percent);
            return true;
        }));
}
