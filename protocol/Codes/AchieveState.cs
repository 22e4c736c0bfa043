namespace Velquor.Protocol;

/// <summary>How far a character is with an achievement.</summary>
public static class AchieveState
{
    public const byte Open = 0, Running = 1, RewardWaits = 4, Finished = 5;

    public static bool IsCompleted(int state) => state is RewardWaits or Finished;
}
