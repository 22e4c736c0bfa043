/*
 * Turns a picture held in the code as text into the sprite that Kur lays behind the icon's name
 * and time, so no separate picture file is needed. Zemin decodes it at the first call and keeps
 * the result in s_zemin for later ones. ResetStatics empties that field, after which the next call
 * builds the sprite anew.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

// The icon's ground: a metal frame with studs around a dark red fill.
public sealed partial class MobilEtkinlikSimge
{
    /// <summary>A PNG file of 34 by 34 pixels, as Base64. In English: "ground".</summary>
    private const string ZEMIN_PNG =
        "iVBORw0KGgoAAAANSUhEUgAAACIAAAAiCAIAAAC1JZyVAAADDklEQVR42r3W+09SYQDGcX9sVmpmWmZaXld4Q7yAyAGUA3gAOSAIije8pXkJ09KpZba1/o3+oH7u7+n7el7P+kWce53bI2OcZ59nzO19qaiqqbqHVPB38WuJ7H2at97cVWxQ" +
        "zpz/XCyupv7++c3r5k68TCjYubFpgeByZrdU4CMrM3kjk9euC09vVSPgcubsx/zSihiPxYOBib4yoWDnxiYgLLicOb0orG0Z2dwkj+srH9xJoABhweXMyfnc6uZkKjvmH++l8b2/VTEgUICw4HLm+NvsyvuomfFqQTFz1vtaMSBQgLDgcubo" +
        "a764HklOj/oCPTSOu1sUAwIFCAsuZ76c5pbXwlNpOXPoaFaMNQMICy5nDk9mllbDiZRnzN9No/T2lWJAoABhweXMwXF2YUWPm26vJmZ2upoUAwIFCAsuZ/aPMvPFUCzp9vocNDY7XypGzPgcgLDgcqb0ebqwPBGbGhm9nFlrb1QMCBQgLLic" +
        "+XiYnlscNxLDnrF3NJbbnisGBAoQFvzqTDtI5QtxM6WHo34a828aFAMCBQgLLmd29s38XIwjKBzRaORb6hUjZiIaICy4nNkuJXP/zWSbnynGnoEFlzNbe4ncrDFlhvTLmVRTnWJAoABhweXM5m48M6vpUdewu4tGovGpYkCgAGHB5czGdmw6" +
        "5wtFBoZGxMzki1rFgEABwoLLmfUPRnrGNxF2Do50iu/bUKMYEChAWHA5s3Z52YzrTtewmAnWVysGBAoQFlzOWJdNUO93DXWIw7WuSjFiZqgD0Lpy5ExxQ1w2gVDfwKCY8dQ+VgwIFKC4cjYickZcNikPt7dzsF389548UgwIFCAsuJxZXNUT" +
        "ppvb2+kSM87qh4oRiKsdEBZcziwUQ/GkWwv29A+00eitqlQMCBQgLLic4bg2pkYmY4E+Z9td/YCCAjQu7wI5w3FtpnWOoOD4aK+ztUwo2LmxCQgLLmfyhZj9WzRq+L2a47rw9FY1cUgXrk6BXCGQNEN8xGvEGCwTCnZubFoguJyZmfMTTlPr" +
        "zV3FBuXMPeQfoDHoXRZKNH4AAAAASUVORK5CYII=";

    private static Sprite? s_zemin; // In English: "ground".

    // In English: "ground".
    private static Sprite? Zemin()
    {
        if (s_zemin)
            return s_zemin;
        // When no texture comes of the bytes, s_zemin stays empty: the caller gets null, and a
        // later call decodes again.
        if (Texture.FromImage(Convert.FromBase64String(ZEMIN_PNG)) is not { } picture)
            return null;
        picture.Name = "mobil_etkinlik_zemin";
        // The rectangle takes in the whole picture, from 0, 0 to 34, 34.
        return s_zemin = new Sprite(picture, new RectF(0, 0, picture.Width, picture.Height), new Vector2(0.5f)) { Name = picture.Name };
    }
}
