/*
 * Checks the appearance windows at the level of packets: what the client sends, which line it
 * shows for each answer, and which races it offers. No purchase is played through here; SentBy
 * catches the bytes of a request and Hear hands the client an answer made by the test. The mirror
 * test relies on this to let an answer come late.
 */
namespace Velquor.Tests.Practice;

/// <summary>The bytes behind the windows that change how a character looks, and which races they offer.</summary>
public sealed class AppearanceMessageTests
{
    [Fact]
    public void Each_request_counts_faces_and_hair_in_its_own_way()
    {
        using var client = new WholeClient().Start();
        var main = client.EnterWorld();
        // The lowest byte is the hair style and the rest must survive a change: style 1 turns
        // 0x11223302 into 0x11223301, sent lowest byte first as 01332211.
        CGameBase.s_pPlayer!.m_InfoExt.dwHair25 = 0x112233_02;
        Assert.Equal("8901" + "0554696C6461" + "00" + "01332211", client.SentBy(() => main.MsgSend_ChangeHair25(0, 1)));
        // Here face 0 goes out as 01 and hair 2 as 03, one higher than given, while the request
        // above sends face 0 and hair 1 as they are.
        Assert.Equal("8D01" + "0D" + "01" + "03332211", client.SentBy(() => main.MsgSend_GenderChange25(13, 0, 2)));
        Assert.Equal("8202" + "01" + "01" + "0300" + "0300" + "4F646F" + "04" + "02" + "01332211", client.SentBy(() =>
            main.MsgSend_NationTransfer25([new() { num = 3, name = "Odo", races = [3, 4], sel = 1, face = 2, hair = 0x112233_01 }])));

        (string Line, PacketWriter Answer)[] answers =
        [
            ("Appearance change failed (an Appearance Change item is required).", PacketWriter.Of(Packets.WIZ_CHANGE_HAIR)),
            ("Nation transfer is not possible during war.", Transfer(1)), ("Nation transfer complete. Please log in again.", Transfer(2).U8(1)),
            ("A character on this account is king.", Transfer(2).U8(3)), ("Nation transfer failed.", Transfer(2).U8(4)),
            ("Nation transfer failed.", Transfer(2).U8(9)),
        ];
        // Results 4 and 9 give the same line, so a result without a text of its own counts as a
        // plain failure.
        Assert.All(answers, one =>
        {
            client.Hear(one.Answer);
            Assert.Equal(one.Line, client.InfoLines[^1]);
        });

        client.Hear(PacketWriter.Of(Packets.WIZ_GENDER_CHANGE).U8(1).U8(13)); // cut short: nobody becomes a face 0
        Assert.Equal(12, CGameBase.s_pPlayer.m_InfoBase.eRace);

        static PacketWriter Transfer(byte operation) => PacketWriter.Of(Packets.WIZ_NATION_TRANSFER).U8(operation);
    }

    /// <summary>
    /// The client's own character wears the preview, so the mirror must remember the real face
    /// apart from it. Opening it twice must not take a preview for the real face, and a success
    /// that arrives after reopening must replace the remembered one.
    /// </summary>
    [Fact]
    public void The_mirror_knows_what_the_character_has_when_it_is_opened_again_and_answered_late()
    {
        using var client = new WholeClient().Start();
        var (mirror, own) = (client.EnterWorld().m_pUIHair25!, CGameBase.s_pPlayer!.m_InfoExt);
        var before = own.iFace;
        mirror.Open25();
        client.ClickIn(mirror, "btn_facenext");
        mirror.Open25();
        mirror.SetVisible(false);
        Assert.Equal(before, own.iFace);

        mirror.Open25();
        client.ClickIn(mirror, "btn_facenext");
        var wanted = own.iFace;
        client.SentBy(() => client.ClickIn(mirror, "btn_ok"));
        mirror.Open25();
        // Nothing has been answered yet, so reopening puts the old face back although the request
        // is on its way.
        Assert.Equal(before, own.iFace);
        client.Hear(PacketWriter.Of(Packets.WIZ_CHANGE_HAIR).U8(0));
        mirror.SetVisible(false);
        // Closing now restores the face that the late answer confirmed.
        Assert.Equal(wanted, own.iFace);
    }

    [Fact]
    public void A_rebuilt_look_has_the_new_hair_and_still_wears_everything()
    {
        using var client = new WholeClient().Start();
        var (main, me) = (client.EnterWorld(), CGameBase.s_pPlayer!);
        var before = Parts();
        me.m_InfoExt.iHair++;
        main.ReLook25();
        client.Picture("looks/rebuilt");
        // Compares the file names part by part: only the hair may differ, and a part that got lost
        // would show up here as well.
        Assert.Equal([GameDef.PART_POS_HAIR_HELMET], Parts().Index().Where(part => part.Item != before[part.Index]).Select(part => part.Index));
        Assert.NotEmpty(me.m_Chr.Plug(GameDef.PLUG_POS_RIGHTHAND)!.m_szFileName);

        string?[] Parts() => [.. Enumerable.Range(0, GameDef.PART_POS_COUNT).Select(part => me.Part(part)?.m_szFileName)];
    }

    /// <summary>
    /// In these NewRaces cases the last argument heads the result: with 12 the offer is 12, 13 and
    /// with 13 it is 13, 12.
    /// </summary>
    [Fact]
    public void Races_go_with_nation_and_class()
    {
        (int[] Races, List<int> Offered)[] cases =
        [
            ([2, 4], CUIChangeRace25.RacesFor(1, 104)), ([3, 4], CUIChangeRace25.RacesFor(1, 110)), ([11, 12, 13], CUIChangeRace25.RacesFor(2, 201)),
            ([12, 13], CUIChangeRace25.RacesFor(2, 208)), ([], CUIChangeRace25.RacesFor(2, 213)),
            ([2], CUINationTransfer25.NewRaces(2, 2, 208, 2)), ([14], CUINationTransfer25.NewRaces(1, 6, 13, 14)),
            ([12, 13], CUINationTransfer25.NewRaces(1, 2, 8, 12)), ([13, 12], CUINationTransfer25.NewRaces(1, 2, 8, 13)),
            ([5], CUINationTransfer25.NewRaces(1, 9, 1, 5)),
        ];
        Assert.All(cases, one => Assert.Equal(one.Races, one.Offered));
    }
}
