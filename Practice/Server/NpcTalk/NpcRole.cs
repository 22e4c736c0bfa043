/*
 * Lists the roles that NpcPlan gives an NPC and NpcTalk matches services against; JSON can hold
 * them by name, so renaming one breaks plans that use it.
 */
using System.Text.Json.Serialization;

namespace Velquor.Practice.Server;

/// <summary>What an NPC does for a living.</summary>
[JsonConverter(typeof(JsonStringEnumConverter<NpcRole>))]
internal enum NpcRole
{
    Townsfolk,
    Merchant,
    Smith,
    Forgemaster,
    Innkeeper,
    ClassMaster,
    Tinker,
    Lender,
    Weaver,
    Guard,
    Ferryman,
    PetKeeper,
    Barber,
    Registrar,
    Herald,
    BannerKeeper,
}
