namespace Velquor.Practice.Server;

/// <summary>Who has no hands free for a service.</summary>
internal static class Occupation
{
    extension(GameWorld world)
    {
        /// <summary>Whether a player is dead, on the way to another zone, trading, or keeps a stall: then nothing else may change his items.</summary>
        public bool IsBusy(Visitor visitor) =>
            visitor.Stage != Stage.Playing || !visitor.IsAlive || world.Trades.IsTrading(visitor) || world.Stalls.Of(visitor) != null;
    }
}
