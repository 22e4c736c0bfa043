using Velquor.Practice.Server;
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

/// <summary>A pet that is out, as a phone shows it.</summary>
public sealed class PhonePetTests
{
    [Fact]
    public void Its_effect_tells_no_time_and_nobody_is_offered_a_talk_with_it()
    {
        const uint crab = 610001000;
        using var play = new BagPlay(ClientSetup.Phone);
        var (client, hero) = (play.Client, play.OnServer);
        hero.Character.Items[WornSlot.Cloak] = play.World.Bags.Make(crab) with { Pet = new PetLife { Id = 5, Name = "Clicker", Satisfaction = 9000 } };
        play.World.Pets.Summon(hero);
        client.Until(() => COffline2622PetWindow.PetInWorld() != null);
        play.Main.m_pMagicSkillMng.OfflineEffectingPet(CGameBase.s_pTbl_Skill.Find(CMagicSkillMng.OFFLINE_PET_SUMMON_SKILL), BagPlay.Me.IDNumber());
        client.Wait(2);
        var bar = play.Main.m_pUIStateBarAndMiniMap;
        Assert.True(PortBridge.Current!.TryGetNode(bar.MobilBufSimge25(0)!, out var icon));
        client.Tap(icon);
        client.Wait(0.3f);
        client.Picture("pets/phone");
        Assert.Equal("", icon.Child("mobil_sure")!.Get<GuiText>()!.Text);
        Assert.False(World.First<MobilBufKart>(inactive: false)!.Entity.Child("sure")!.Active);
        Assert.DoesNotContain(Enumerable.Range(0, MobilRefNpcAc.EnCok).Select(i => $"npc_ac_{i}").Where(client.Shows),
            button => client.Shown(button).Down<GuiText>()!.Text.EndsWith("Clicker", StringComparison.Ordinal));
    }
}
