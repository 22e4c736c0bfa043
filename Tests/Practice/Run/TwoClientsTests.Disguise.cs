/*
 * Disguises both players and checks in Tilda's client that she sees her own new look and Borg's.
 * She uses the ring's window, while his effect is applied directly on the server; what his program
 * sees of her is left to a picture.
 */
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

// Looks that change while the other is watching.
public sealed partial class TwoClientsTests
{
    private const uint Ring = 381010000, Disguise = 500060, AsCrab = 500061, AsToad = 500062;

    [Fact]
    public void They_see_each_other_in_disguise()
    {
        var borg = EnterWithProgram(GameDef.NATION_VANTIEL, race: 12, job: 201);
        _client.EnterWorld();
        var tilda = _client.OnServer;
        World.Travel.Send(borg, tilda.Zone, tilda.Place with { X = tilda.Place.X + 3 });
        Until(() => CGameBase.s_pOPMgr!.UPCGetByID(borg.Id, true)?.Distance(Me.Position()) < 4);
        // Taken before the change and read after it, so the disguise has to reach the figure she
        // already sees.
        var seen = CGameBase.s_pOPMgr!.UPCGetByID(borg.Id, true)!;

        Assert.True(World.Bags.Give(tilda, Ring));
        Main.m_pUIDisguiseRing!.Open(Disguise);
        // The ring has to reach her client's bag before she confirms; the server's word alone is
        // not enough.
        Until(() => Main.m_pUIInventory.GetCountInInvByID(Ring) == 1);
        _client.ClickIn(Main.m_pUIDisguiseRing, "btn_ok");
        World.Magic.Effects.Apply(borg, World.Realm.Skills[AsToad]!, new MagicRecord(AsToad, borg.Id, borg.Id));
        Until(() => (Me.m_iOfflineTransformSkill, seen.m_iOfflineTransformSkill) == ((int)AsCrab, (int)AsToad));
        Pause();
        _client.Picture(Folder + "/disguised-borg");
        _program!.Picture("disguised-tilda");
        Assert.DoesNotContain("Error:", _program.Output);
    }
}
