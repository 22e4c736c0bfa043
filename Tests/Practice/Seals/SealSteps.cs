using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What the tests of seals do again and again.</summary>
internal static class SealSteps
{
    public const uint Scroll = CharacterSeals.Scroll, CypherRing = CharacterSeals.Ring, Jar = SealedExperience.EmptyJar;

    public static COffline2622CharSeal SealWindow => COffline2622CharSeal.s_pInstance!;

    public static COffline2622SealKey Keypad => COffline2622SealKey.s_pInstance!;

    /// <summary>A list answer as the byte channel has it: a result, and records without costumes.</summary>
    public static COffline2622Seal.Rd ChannelList(params string[] names)
    {
        var list = new PacketWriter().U8(1);
        foreach (var name in names)
            list.Text16(name).U8(12).U16(203).I16(41).Skip(54);
        return new COffline2622Seal.Rd(list.ToArray());
    }

    /// <summary>What follows the result in a preview: a mage with a staff, and five broths in the second bag slot.</summary>
    public static PacketWriter Sheet(PacketWriter head, int treeValues)
    {
        head.Text8("Osric").U8(2).U8(12).U16(209).U8(41).U32(12500).Bytes([50, 62, 70, 148, 96]).U32(1234567).U8(3).U32(0)
            .Bytes(new byte[] { 40, 12, 9, 0, 7 }.AsSpan(0, treeValues));
        for (var slot = 0; slot < 50; slot++)
            head.U32(slot == 6 ? BagPlay.Staff : slot is 14 or 15 or >= 41 ? BagPlay.Broth : 0).U16(900).U16((ushort)(slot == 15 ? 5 : 0)).U8(0);
        return head;
    }

    /// <summary>An answer of the family, read as far as the main procedure reads it.</summary>
    public static Packet Received(PacketWriter answer)
    {
        var packet = Packet.Wrap(answer.ToArray(), 0, answer.Length);
        packet.rpos = 2;
        return packet;
    }

    extension(BagPlay play)
    {
        /// <summary>Puts a second character into the account, as if it had been made and played before.</summary>
        public Character AddCharacter(int slot, string name)
        {
            var character = new Character { Name = name, Race = 12, Class = 201, Face = 1, Hair = 0, Strength = 75, Stamina = 65 };
            character.Dexterity = 60;
            character.Intelligence = 50;
            character.Magic = 50;
            play.World.Realm.NewCharacters.Equip(character, play.OnServer.Nation);
            character.Level = 7;
            return play.OnServer.Account.Characters[slot] = character;
        }

        /// <summary>Right-clicks an item of the bag.</summary>
        public void Use(uint item)
        {
            play.OpenBag();
            play.RightClick(play.SlotOf(item));
        }
    }

    extension(WholeClient client)
    {
        public void ClickIn(CQ7UIBase? parent, string id) => client.Click(COfflineUI.Find(parent, id)!);

        public void UntilTold(string line) => client.Until(() => client.InfoLines.Any(told => told.StartsWith(line, StringComparison.Ordinal)));

        /// <summary>Clicks digits on the keypad, and then OK.</summary>
        public void KeyIn(string digits)
        {
            foreach (var digit in digits)
                client.ClickIn(Keypad, $"btn_0{(digit - '0' + 9) % 10}");
            client.ClickIn(Keypad, "btn_ok");
        }
    }
}
