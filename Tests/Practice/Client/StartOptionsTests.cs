/*
 * Splits command lines into words, hands them to StartOptions.Faults and checks that the first
 * fault names the expected text, or that there is none.
 */
using Velquor.Client;

namespace Velquor.Tests.Practice;

public sealed class StartOptionsTests
{
    [Theory]
    [InlineData("-ui-set mobil -SOUND off -benchPoint -5,3 -safemode -tessun-uitest -siteUrl http://localhost", "")]
    [InlineData("-grafics ultra", "\"-grafics\"")]
    [InlineData("-safemode published", "\"published\"")]
    [InlineData("-ui-set -siteUrl http://localhost", "-ui-set pc|mobil")]
    [InlineData("-data", "-data FOLDER")]
    public void A_mistyped_word_is_told(string words, string told)
    {
        // Split cuts at each space, so "-5,3" arrives as a word of its own after -benchPoint.
        var faults = StartOptions.Faults(words.Split(' ')).ToArray();
        if (told.Length == 0)
            Assert.Empty(faults);
        else
            Assert.Contains(told, faults[0]);
    }
}
