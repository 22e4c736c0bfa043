using System.Text.Json.Serialization;

namespace Velquor.Practice.Server;

/// <summary>What an achievement counts.</summary>
[JsonConverter(typeof(JsonStringEnumConverter<Deed>))]
internal enum Deed
{
    /// <summary>Monsters killed.</summary>
    Hunt,

    /// <summary>Monsters killed since the last death.</summary>
    Survive,

    /// <summary>Players defeated.</summary>
    Defeat,

    /// <summary>Levels reached by experience.</summary>
    Rise,

    /// <summary>Quests finished.</summary>
    Quest,

    /// <summary>Arrivals in the achievement's zone.</summary>
    Visit,
}
