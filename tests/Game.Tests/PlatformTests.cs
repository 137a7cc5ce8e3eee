/*
 * Feeds the payment callback a price list and checks what GetPaymentPrice shows: the store's own
 * text where an entry could be read, otherwise the cents of the table row. The price dictionaries
 * are static, so Dispose empties them before another test looks.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class PlatformTests : IDisposable
{
    private readonly GameFixture game = new();

    public void Dispose()
    {
        PlatformCallBack.dict_price_info.Clear();
        PlatformCallBack.dict_price_string_info.Clear();
        game.Dispose();
    }

    [Theory]
    [InlineData("gems", "1,09 €", "2.18")]      // the store's word, and what is crossed out grows with it
    [InlineData("odd", "US$0.99", "US$1.98")]    // its answer had a part too many
    [InlineData("", "US$0.99", "US$1.98")]
    public void A_product_costs_what_the_store_says_or_else_the_table(string product, string price, string crossedOut)
    {
        PlatformCallBack.InitPaymentPriceInfoSuccess("gems:1,09 €:1090000|odd:1:20:1200000|");
        Headless.Step();
        // The row's original is twice its price (198 to 99), so a store price of 1.09 is crossed
        // out as 2.18.
        PlatformManager.Instance.PlatformSDK.GetPaymentPrice(
            new PaymentConfig { google_play_id = product, price = 99, original_price = "1.98", original_price_value = 198 }, out string shown, out string original);
        Assert.Equal((price, crossedOut), (shown, original));
    }
}
