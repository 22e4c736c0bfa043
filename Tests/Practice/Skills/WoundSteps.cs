using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>Wounds that stay for a test.</summary>
internal static class WoundSteps
{
    extension(Visitor player)
    {
        /// <summary>Leaves a player so much health. Nothing comes back by itself then.</summary>
        public void WeakenTo(int health)
        {
            (player.Health, player.LastFight) = (health, double.MaxValue);
            Vitals.SendHealth(player);
        }
    }
}
